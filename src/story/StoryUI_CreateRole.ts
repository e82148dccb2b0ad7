/*
 * Fills a naming panel from the story's variables and hands control back to the story when the
 * player confirms or goes back. The update step stores the node that opened the panel, the steps
 * back, two clip names and the character's ids, and the button handlers rely on those fields.
 * Confirming starts the children of the opening node, while going back starts the stored steps
 * instead.
 */
import { checkName } from '#src/Bus/Role/nameRules';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { Story_CreateRoleUI } from '#src/ui/scenes/Story/Story_CreateRoleUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { type Parent, STORY_CAMERA, type StoryNode, StoryNodeID } from './graph';

const { ANIMATOR, OPENUI, VARIABLES } = StoryNodeID;

/**
 * Lets a new player name the first hero, whose class was chosen in the story. The story supplies the steps for going
 * back.
 */
export class StoryUI_CreateRole extends UIPanel<Story_CreateRoleUI> {
  static readonly _name = 'StoryUI_CreateRole';
  static readonly ress = Story_CreateRoleUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private backNode: readonly StoryNode[] | undefined;
  private cameraClipName = '';
  private modelClipName = '';
  private nextNode: Parent | undefined;
  private professionid = 0;
  private monsterid = 0;
  /**
   * Set from the press of confirm until creation has settled, name check included. It blocks both
   * confirming and going back.
   */
  private isAsking = false;

  override afterInit(): void {
    this.ui = new Story_CreateRoleUI();
    const { btn_random, btn_back, btn_sure } = this.ui;
    EngineUtil.bindClickEvent(btn_random, this.onHandle_RandomName, this);
    EngineUtil.bindClickEvent(btn_back, this.onHandle_Back, this);
    EngineUtil.bindClickEvent(btn_sure, this.onHandle_Sure, this);
  }

  override onUpdateUI(node: StoryNode<typeof OPENUI>): void {
    const variables = m.story_m.getNode(VARIABLES);
    this.nextNode = node;
    this.backNode = variables.getSteps('node');
    this.cameraClipName = `${variables.getValue('cam') ?? ''}`;
    this.modelClipName = `${variables.getValue('move') ?? ''}`;
    // A missing id turns into NaN, not 0. The class falls back to 0 when no row is found.
    this.monsterid = Number(variables.getValue('id'));
    this.professionid = m.st.getMonster(this.monsterid)?.profession ?? 0;
    const hero = m.st.GetHeroData(this.professionid);
    const { role_title, role_type, role_name } = this.ui;
    const [title = '', type = ''] = hero?.describe_icon ?? [];
    role_title.skin = title;
    role_type.skin = type;
    role_name.text = hero?.attack_type ?? '';
    this.onHandle_RandomName();
  }

  onHandle_RandomName(): void {
    this.ui.name_input.text = m.st.getName() ?? '';
  }

  /** Flies the camera back so that the player can choose again. */
  onHandle_Back(): void {
    if (this.isAsking) return;
    const { backNode: child, cameraClipName, modelClipName, monsterid } = this;
    // Without steps or a camera clip, the panel just closes.
    if (child && cameraClipName) {
      // The steps back are children of the camera's node, so they wait for its clip to end. The
      // character's looping clip has no children and starts alongside.
      m.story_m.parseData({ type: ANIMATOR, props: { mon_id: STORY_CAMERA, clipname: cameraClipName }, child });
      m.story_m.parseData({ type: ANIMATOR, props: { mon_id: monsterid, clipname: modelClipName, loop: 1 } });
    }
    this.onHide();
  }

  /** Presses are ignored while the request is in flight. */
  async onHandle_Sure(): Promise<void> {
    if (this.isAsking) return;
    this.isAsking = true;
    const isMade = await this.create();
    this.isAsking = false;
    if (!isMade) return;
    this.onHide();
    for (const next of this.nextNode?.child ?? []) m.story_m.parseData(next);
  }

  /** Without a connection the story continues, and the role is created at the login after it. */
  private async create(): Promise<boolean> {
    const name = await checkName(this.ui.name_input.text);
    // A rejected name leaves the panel open for another try.
    if (!name) return false;
    if (!m.netMgr.isConnected) {
      m.role_m.createLater(name, this.professionid);
      return true;
    }
    // Stays pending until the callback is called; its argument decides whether the story goes on.
    return new Promise((resolve) => m.YMain.createPlayer(name, this.professionid, resolve));
  }
}
