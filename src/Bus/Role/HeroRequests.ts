/*
 * Sends the player's hero requests to the server and carries the outcome into the shared HeroTeam,
 * which then signals the change. Heroes reach the team through addRole, whether they come from a
 * push, a creation reply or the list after a reconnect. The request methods change state only
 * after an accepted reply, so a refused or unanswered request leaves the team as it was.
 */
import { sortBy } from 'es-toolkit';
import { expectReply } from '#src/Bus/Common/askToOpen';
import { onPush } from '#src/framework/network/onPush';
import { ask, askFor, isFine, showFailure } from '#src/framework/network/replies';
import {
  GrowthMsg,
  HeroMsg,
  type Id,
  type Pt_RoleInfo,
  type Sc_10020006,
  type Sc_10020009,
  type Sc_10430001,
} from '#src/proto';
import { refuseBy } from '#src/ui/tips/refusals';
import { showDone } from '#src/ui/tips/showDone';
import type { HeroTeam } from './HeroTeam';
import type { RoleCreation } from './RoleCreation';

/** Row of `cfg_uiview`. */
const FASHION_VIEW: ViewId = 401301;

/**
 * The result is optional because updateRoles builds this value from a list entry, without a reply
 * of its own.
 */
type AddedHero = Omit<Sc_10020009, 'res'> & Partial<Sc_10020009>;

/** The server requests about heroes. */
export class HeroRequests {
  constructor(
    private readonly team: HeroTeam,
    private readonly creation: RoleCreation,
  ) {}

  /** Listens for heroes that the server adds unasked. */
  readonly onCreateRole = (): void => {
    const add = (added: Sc_10020009): void => {
      this.addRole(added);
      m.YMain.resetHp();
    };
    onPush(HeroMsg.createRoleProto, add, showFailure);
  };

  readonly addRole = (added: AddedHero): void => {
    this.team.addRole(added);
    void m.equip_m.getEquipUIData();
    if (m.fashion_m && m.YMain.get_is_open(FASHION_VIEW)) m.fashion_m.getAllRoleInfo();
  };

  /** Merges the heroes after a reconnect. Known heroes keep their records and equipment. */
  readonly updateRoles = ({ hero_list, military_lv }: Pick<Pt_RoleInfo, 'hero_list' | 'military_lv'>): void => {
    const { team } = this;
    // The team keeps its heroes in insertion order, so several new ones must be added by ascending
    // index_id.
    for (const hero of sortBy(hero_list, ['index_id'])) {
      const known = team.getRoleById(hero.id);
      if (!known) {
        this.addRole({ hero_msg: hero, military_lv });
        m.YMain.resetHp();
        continue;
      }
      // setRoleLv signals roleDataChange even for an equal level, so the comparison spares
      // listeners a signal for each unchanged hero.
      if (known.grade !== hero.grade) team.setRoleLv(hero.id, hero.grade);
      if (known.h_name !== hero.hero_name) team.setCurRoleName(hero.id, hero.hero_name);
    }
  };

  readonly createRole = async (classId: number): Promise<boolean> => {
    const added = await askFor(HeroMsg.createRoleProto, { hero_id: classId });
    if (added) this.addRole(added);
    return Boolean(added);
  };

  /** Levels a hero up. After a refusal it shows where to get experience. */
  readonly RoleUpateRank = async (hid: Id): Promise<boolean> => {
    const isAwaited = expectReply();
    const reply = await ask(HeroMsg.RoleUpateRankProto, { hid });
    if (!isFine(reply)) {
      if (isAwaited()) m.YMain.showExpPop();
      return false;
    }
    const { hero_info } = reply;
    if (hero_info) this.team.setRoleLv(hero_info.hid, hero_info.grade);
    return true;
  };

  /** Renames the shown hero. */
  readonly ChangeRoleName = async (name: string): Promise<Sc_10020006 | undefined> => {
    // The id is held across the await, so the new name goes to the hero it was requested for even
    // if another is shown by then.
    const hid = this.team.shownOrRefuse();
    if (hid === undefined) return undefined;
    const reply = await ask(HeroMsg.ChangeRoleNameProto, { hid, hero_name: name });
    if (!isFine(reply)) {
      refuseBy(reply.res);
      return reply;
    }
    showDone();
    this.team.setCurRoleName(hid, name);
    m.equip_m.updateEquipUI('changeName');
    return reply;
  };

  /** Asks whether the next hero is unlocked. With a full team it never is. */
  readonly requestRoleUnlock = async (): Promise<Sc_10430001 | undefined> => {
    const reply = await askFor(GrowthMsg.CS_GET_ROLE_UNLOCK, {});
    if (!reply) return undefined;
    // With one hero in the reply, row 2 is looked up; if its lvl_num is 0, a number of 0 is
    // enough. Without a row the result is false.
    const needed = m.st.getRoleUnlockItem(reply.role_info.length + 1)?.lvl_num;
    this.creation.canCreateNextRole = needed !== undefined && reply.number >= needed;
    return reply;
  };
}
