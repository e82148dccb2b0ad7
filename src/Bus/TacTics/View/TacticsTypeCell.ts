import { timer } from '#engine';
import { EngineUtil } from '#src/ui/EngineUtil';
import { TacticsTypeCellUI } from '#src/ui/scenes/tactics/TacticsTypeCellUI';
import { TextColor } from '#src/ui/text/textColors';
import type { TacTicsInfo } from '../TacTicsInfo';

/** A tactic's cell: either the selected tactic, which opens the list when tapped, or an entry in that list. */
export class TacticsTypeCell extends TacticsTypeCellUI {
  private isEntry: boolean | undefined;

  update(info: TacTicsInfo, isEntry = false): void {
    this.wire(isEntry);
    const { name, icon, lv, type } = info.tacticsCfg;
    const isOpen = info.info_tac !== undefined;
    this.img_icon.skin = icon;
    this.img_icon.gray = !isOpen;
    this.img_lock.visible = !isOpen;
    this.img_selectFrame.visible = true;
    this.img_dot.visible = m.tacTics.cache.getTacticsRedState(type);
    this.txt_name.text = name;
    this.txt_name.color = isOpen ? TextColor.WHITE : TextColor.RED;
    this.txt_lv.text = isOpen ? `LV.${lv}` : '';
  }

  private wire(isEntry: boolean): void {
    if (this.isEntry === isEntry) return;
    this.isEntry = isEntry;
    // Any tap on the page closes the list, so it opens once the tap has been handled.
    if (!isEntry) EngineUtil.bindClickEvent(this, () => timer.callLater(m.tacTics, openList));
  }
}

function openList(): void {
  m.tacTics.showTypeList();
}
