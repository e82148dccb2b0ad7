import { BaseRoleItemUI } from '#src/ui/scenes/common/BaseRoleItemUI';

/** The portrait of a hero class. */
export class BaseRoleItem extends BaseRoleItemUI {
  update(classId: number): void {
    const head = m.st.GetHeroHeadRes(classId);
    if (!head) ELog.e(`职业id--${classId}错误`);
    this.headIcon.skin = head ?? '';
  }
}
