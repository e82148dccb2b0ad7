import { askToOpen } from '#src/Bus/Common/askToOpen';
import { askFor } from '#src/framework/network/replies';
import { HeroMsg, type Id, type Pt_EquipList } from '#src/proto';
import type { HeroTeam } from './HeroTeam';
import { strengthOf } from './panel';
import { type RoleRecord, roleRecordOf } from './RoleRecord';

/** The heroes of the other player who was inspected last. */
export class OtherHeroes {
  private heroes: ReadonlyMap<Id, RoleRecord> = new Map();

  constructor(private readonly team: HeroTeam) {}

  readonly getRolesOtherMap = (): ReadonlyMap<Id, RoleRecord> => this.heroes;

  /** Without an id this returns the leader, which the server lists last. */
  readonly getOtherRoleById = (hid?: Id): RoleRecord | undefined =>
    hid === undefined ? [...this.heroes.values()].at(-1) : this.heroes.get(hid);
  readonly getOtherRoleEquipById = (hid: Id): readonly Pt_EquipList[] | undefined => this.heroes.get(hid)?.equips;
  readonly getCurOtherRoleName = (): string | undefined =>
    this.team.curHid === undefined ? undefined : this.heroes.get(this.team.curHid)?.h_name;

  /** Returns whether to show them. If not, those of the player who is being looked at stay. */
  readonly getOtherRoleEquipProto = async (playerId: Id): Promise<boolean> => {
    const reply = await askToOpen(['OtherEquipUIView', playerId], askFor(HeroMsg.otherHeroes, { role_id: playerId }));
    if (!reply) return false;
    this.heroes = new Map(
      reply.hero_msg_list
        .filter(({ hes_msg }) => hes_msg.hid)
        .map((hero) => [
          hero.hes_msg.hid,
          { ...roleRecordOf(hero.hm, hero.military_lv), h_id: hero.hes_msg.hid, ...strengthOf(hero) },
        ]),
    );
    return true;
  };
}
