import { ask, isFine } from '#src/framework/network/answers';
import type { Id, Replies } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { showRefusal } from '#src/ui/tips/refusals';
import type { HeroTeam } from './HeroTeam';
import type { RoleCreation } from './RoleCreation';

/** Row of `cfg_uiview`. */
const FASHION_VIEW = 401301;

type AddedHero = Replies[10020009];

/** What the player asks of the server for the heroes. */
export class HeroRequests {
  constructor(
    private readonly team: HeroTeam,
    private readonly creation: RoleCreation,
  ) {}

  /** Listens to heroes that the server adds by itself. */
  readonly onCreateRole = (): void => {
    m.netMgr.on(10020009, ({ data }) => {
      if (!isFine(data)) {
        m.netMgr.showNetError(data.res.result, data.res.param, 10020009);
        return;
      }
      this.addRole(data);
      m.YMain.resetHp();
    });
  };

  readonly addRole = (added: AddedHero): void => {
    this.team.addRole(added);
    m.equip_m?.getEquipUIData();
    if (m.fashion_m && m.YMain.get_is_open(FASHION_VIEW)) m.fashion_m.getAllRoleInfo();
  };

  readonly createRole = (classId: number): Promise<boolean> =>
    new Promise((done) => {
      const onAdded = (added: AddedHero): void => {
        this.addRole(added);
        done(true);
      };
      m.netMgr.request2(10020009, { hero_id: classId }, onAdded, () => done(false));
    });

  /** Raises the hero by a level. What is missing then is experience. */
  readonly RoleUpateRank = async (hid: Id): Promise<boolean> => {
    const reply = await ask(10020004, { hid });
    if (!isFine(reply)) {
      m.YMain.showExpPop();
      return false;
    }
    const { hero_info } = reply;
    if (hero_info) this.team.setRoleLv(hero_info.hid, hero_info.grade);
    return true;
  };

  /** Renames the shown hero. */
  readonly ChangeRoleName = async (name: string): Promise<Replies[10020006] | undefined> => {
    const hid = this.team.shownOrTell();
    if (hid === undefined) return undefined;
    const reply = await ask(10020006, { hid, hero_name: name });
    if (!isFine(reply)) {
      showRefusal(m.st.errorCodeTips(reply.res.result));
      return reply;
    }
    D2TweenEffectUtil.showTipsDownToUp('操作成功');
    this.team.setCurRoleName(hid, name);
    m.equip_m?.updateEquipUI('changeName');
    return reply;
  };

  /** Asks whether the next hero is unlocked. A full team stays locked. */
  readonly requestRoleUnlock = (done?: (reply: Replies[10430001]) => void): void => {
    m.netMgr.request(10430001, {}, ({ data }) => {
      const { res, role_info, number } = data;
      if (isFine(data)) {
        const needed = m.st.getRoleUnlockItem(role_info.length + 1)?.lvl_num;
        this.creation.canCreateNextRole = needed !== undefined && number >= needed;
      }
      done?.(data);
      if (!isFine(data)) m.netMgr.showNetError(res.result, res.param, 10430001);
    });
  };
}
