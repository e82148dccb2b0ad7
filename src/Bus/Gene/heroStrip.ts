import type { DisplayNode } from '#engine';
import type { Id } from '#src/proto';
import type { StripLayout } from '#src/ui/tab/RoleStrip';

const SHOWN = 5;
const inMiddle: StripLayout = { centerX: 0, top: 0 };

/** Shows the hero strip and selects the first hero with a red dot, or else the last viewed hero. */
export async function showHeroes(
  parent: DisplayNode,
  choose: (hid: Id, index: number) => void,
  hasRedDot: (hid: Id) => boolean,
  layout = inMiddle,
): Promise<void> {
  await m.common_tab.showRoleListIn(parent, choose, hasRedDot, null, layout);
  const heroes = m.role_m.getRolesArr().slice(0, SHOWN);
  m.common_tab.selectRoleByHid(heroes.find(({ h_id }) => hasRedDot(h_id))?.h_id ?? m.role_m.getCurHid());
}
