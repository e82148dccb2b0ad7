import { attList2AttObj } from '#src/battle/rules/attributes';
import { type AttributeRecord, RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import { onPush } from '#src/framework/network/onPush';
import { ask, askFor } from '#src/framework/network/replies';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { HeroMsg, type Id, LoginMsg, type Pt_AttList, type Pt_HeroAttList } from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';
import type { HeroTeam } from './HeroTeam';

/** A hero's data as the battle needs it. */
export interface FightingHero {
  readonly id: Id;
  readonly hero_id: number;
  readonly grade: number | undefined;
  readonly attrObj: AttributeRecord;
}

/** Attributes whose gains are never announced: fight state, and components whose gain already shows in their total. */
const UNANNOUNCED: ReadonlySet<number> = new Set([
  att.now_hp,
  att.now_power,
  att.base_hp,
  att.grow_hp,
  att.base_attack,
  att.grow_attack,
  att.base_defense,
  att.grow_defense,
]);

/** Returns the line for a gain, or none for an attribute that has no display rule. */
function gainLine(attribute: number, gain: number, plus: string): string[] {
  const { name, val } = FormatUtil.returnAttrValItem(attribute, gain) ?? {};
  return val ? [`${name}${plus}${val}`] : [];
}

/** The attributes of the player's heroes. Their gains are shown to the player. */
export class HeroAttributes {
  /** The last known values, by hero and attribute. */
  private readonly known = new Map<Id, ReadonlyMap<number, number>>();
  /** The heroes' attributes from the last reply. */
  private fighting: ReadonlyMap<Id, Pt_HeroAttList> | undefined;

  constructor(private readonly team: HeroTeam) {}

  readonly onReciveRoleAttrChange = (): void => {
    onPush(HeroMsg.RolesAttrValuesProto, ({ hero_att_list }) => this.onAttChange(hero_att_list));
    onPush(LoginMsg.inspired, ({ attr }) =>
      Toast.addProperty(attr.flatMap(({ att_id, att_value }) => gainLine(att_id, att_value, ' +'))),
    );
  };

  readonly setRolesAttrValues = (heroes: readonly Pt_HeroAttList[]): void => {
    this.fighting = new Map(heroes.map((hero) => [hero.hid, hero]));
  };

  /** Asks for the attributes of all heroes. */
  readonly RolesAttrValues = async (): Promise<boolean> => {
    const reply = await askFor(HeroMsg.RolesAttrValuesProto, { id: 1 });
    if (reply) this.setRolesAttrValues(reply.hero_att_list);
    return Boolean(reply);
  };

  /** Returns the heroes in team order, or undefined before the first reply. */
  readonly getRolsAttrs = (): readonly FightingHero[] | undefined => {
    if (!this.fighting) return undefined;
    const heroes: FightingHero[] = [];
    for (const { hid, hero_id, index_id, att_list } of this.fighting.values()) {
      const hero = { id: hid, hero_id, grade: this.team.getRoleGrade(hid), attrObj: attList2AttObj(att_list) };
      heroes[Math.max(0, index_id - 1)] = hero;
    }
    return heroes;
  };

  /** Requests all attributes of the shown hero, by attribute id. */
  readonly getRoleDetails = async (): Promise<ReadonlyMap<number, Pt_AttList> | undefined> => {
    const hid = this.team.shownOrRefuse();
    if (hid === undefined) return undefined;
    const { att_list } = await ask(HeroMsg.RoleDetailsProto, { hid });
    return new Map(att_list.map((attribute) => [attribute.att_id, attribute]));
  };

  /**
   * Shows the gains of all heroes in one list. A hero's first values don't count as gains, and what the login itself
   * adds would appear over the opening story. Each push has all of a hero's attributes except those that are 0.
   */
  private onAttChange(heroes: readonly Pt_HeroAttList[]): void {
    const gains: string[] = [];
    for (const { hid, att_list } of heroes) {
      const known = this.known.get(hid);
      this.known.set(hid, new Map(att_list.map(({ att_id, att_value }) => [att_id, att_value])));
      if (!known) continue;
      for (const { att_id, att_value } of att_list) {
        const gain = att_value - (known.get(att_id) ?? 0);
        if (gain > 0 && !UNANNOUNCED.has(att_id)) gains.push(...gainLine(att_id, gain, ' + '));
      }
    }
    if (m.YMain.isLoginEnd) Toast.addProperty(gains);
  }
}
