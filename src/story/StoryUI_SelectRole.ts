import { Label } from '#engine';
import { nodeOf } from '#src/ecs/LECSNode';
import { LayerType } from '#src/ui/layers/LayerType';
import { Story_SelectRoleUI } from '#src/ui/scenes/Story/Story_SelectRoleUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { StoryNodeID } from './graph';

/** Distance from a character's feet to its name. */
const BELOW = 18;

/** Shows the names of the classes that a new player can choose from. */
export class StoryUI_SelectRole extends UIPanel<Story_SelectRoleUI> {
  static readonly _name = 'StoryUI_SelectRole';
  static readonly ress = [...Story_SelectRoleUI.ress, 'res/atlas/uiRes/newHero.atlas'];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new Story_SelectRoleUI();
  }

  /** `ids` are the characters' rows in `cfg_monster`. */
  override onUpdateUI(ids: readonly number[]): void {
    for (const [i, label] of this.names.entries()) label.text = m.st.getMonsterName(ids[i] ?? 0) ?? label.text;
    this.place(ids);
    // The figures move on the screen when its height changes.
    this.everyFrameWhileShown(() => this.place(ids));
  }

  private get names(): readonly Label[] {
    return this.ui.labels.children.filter((child) => child instanceof Label);
  }

  private place(ids: readonly number[]): void {
    for (const [i, label] of this.names.entries()) {
      const figure = nodeOf(m.story_m.getNode(StoryNodeID.MODEL).getIEntities(ids[i] ?? 0)?.[0]);
      const feet = figure && m.yd3Mgr.getCurShowScene()?.covertD3PointToD2Point(figure.Pos);
      if (!feet) continue;
      const { x, y } = this.ui.labels.globalToLocal(feet);
      label.pos(x, y + BELOW);
    }
  }
}
