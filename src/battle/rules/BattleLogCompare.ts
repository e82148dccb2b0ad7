/*
 * Sets the server's record of a fight beside the client's and writes the result to the log port.
 * When a command carries a fight log and `openLog` is on, the server's skill logs are fed in
 * first, then the static caches are compared and emptied. Buffs are paired under a shared key, so
 * either side may arrive first. The attribute comparison stands apart: it reads the entities
 * directly and uses neither the caches nor the switch.
 */
import { set } from '#engine';
import { EAFCompType, type Entity, port } from '#src/ecs/core';
import type { Pt_buff_log, Pt_c, Pt_fight_log, Pt_fighter_att_log, Pt_skill_log } from '#src/proto';
import type { FighterData } from './FighterConfig';
import { rowOf } from './fightTables';
import { type AttributeName, RoleAttrMap } from './RoleAttrMap';

type Attributes = Readonly<FighterData>;

/** One hit or buff as computed by the server and by the client. */
interface Pairing<Log> {
  /**
   * Both sides are optional because a pairing is created when the first of them arrives. A side
   * still absent at comparison is itself a mismatch for buffs.
   */
  svrLog?: Log;
  clientLog?: Log;
  svrTarAttMap?: Attributes;
  clientTarAttMap?: Attributes;
}

interface SkillPairing extends Pairing<Pt_skill_log> {
  svrSelfAttMap?: Attributes;
  clientSelfAttMap?: Attributes;
}

interface TargetOrder {
  roundIndex: number;
  atkId: number;
  skillId: number;
  svrTarSeq: readonly number[];
  clientTarSeq: readonly number[];
}

type Tag = '战斗log' | '战斗Log' | '服务端战斗Log';

const write = (tag: Tag, text: string): void => port.log.i(`[${tag}] ${text}`);
/** Mismatches are logged as errors so that they stand out. */
const complain = (tag: Tag, text: string): void => port.log.e(`[${tag}] ${text}`);

/**
 * Attributes printed for attacker and defender in the skill comparison. Four names give nine
 * entries per side: the damage, four for the attacker and four for the defender.
 */
const COMPARED: readonly AttributeName[] = ['now_hp', 'hp', 'power', 'now_power'];

/**
 * Debugging aid that logs the server's values for a replayed fight next to the client's. Turn it on by hand with
 * `BattleLogCompare.openLog = true`.
 */
export class BattleLogCompare {
  static openLog = false;
  static roundIndex = 0;
  /**
   * Entries stay until `outputLogForCache` clears them, so a second log with the same key replaces
   * the first one on its side.
   */
  static readonly buffLogCache = new Map<string, Pairing<Pt_buff_log>>();
  static readonly skillLogCache: SkillPairing[] = [];
  static readonly skillLogSeqCache: TargetOrder[] = [];

  // ── Called by the replay and the rules ──

  static onRoundStart(roundIndex: number): void {
    if (!BattleLogCompare.openLog) return;
    BattleLogCompare.roundIndex = roundIndex;
    write('战斗log', `---------战斗log---------第${roundIndex + 1}回合---------开始---------`);
  }

  static onRoundEnd(roundIndex: number): void {
    if (!BattleLogCompare.openLog) return;
    write('战斗log', `---------战斗log---------第${roundIndex + 1}回合---------结束---------`);
  }

  /**
   * The server's logs must go in before the output, because the output empties the caches.
   */
  static onCommand({ fight_log }: Pt_c): void {
    if (!BattleLogCompare.openLog || !fight_log) return;
    BattleLogCompare.setSvrLogDataCache(fight_log);
    BattleLogCompare.outputLogForCache(COMPARED);
  }

  /** These hooks record nothing. Hits are only compared if a developer puts them into the caches. */
  static clientSkillLog(..._blow: readonly unknown[]): void {}
  static clientBuffLog(..._buff: readonly unknown[]): void {}
  static setSkillLogInCache(..._blow: readonly unknown[]): void {}

  // ── Server values ──

  static setSvrLogDataCache({ skill_logs }: Pt_fight_log): void {
    for (const log of skill_logs) BattleLogCompare.svrSkillLog(log);
  }

  /**
   * A skill id without a row in the client's table is reported here and goes no further.
   */
  static svrSkillLog(log: Pt_skill_log): void {
    if (rowOf('cfg_skillV2', log.skill_id)) BattleLogCompare.setSkillLogInCache(log);
    else complain('服务端战斗Log', `没有这个技能:${log.skill_id}`);
  }

  static svrBuffLog(log: Pt_buff_log): void {
    if (rowOf('cfg_stateV2', log.buff_id)) BattleLogCompare.setBuffLogInCache(log);
    else complain('服务端战斗Log', `客户端配置表没有这个buff:${log.buff_id}`);
  }

  /** Stores the log as the client's if `attributes` are given, otherwise as the server's. */
  static setBuffLogInCache(log: Pt_buff_log, attributes?: Attributes): void {
    // Buff 7 cast by unit 1 on unit 12 gets the key "7_1_12". Without the separator, unit 11
    // casting on unit 2 would share it.
    const key = [log.buff_id, log.atk_id, log.def_id].join('_');
    const pairing = BattleLogCompare.buffLogCache.get(key) ?? {};
    BattleLogCompare.buffLogCache.set(key, pairing);
    if (attributes) set(pairing, { clientLog: log, clientTarAttMap: attributes });
    else pairing.svrLog = log;
  }

  // ── Comparison ──

  static outputLogForCache(names: readonly AttributeName[]): void {
    const { buffLogCache, skillLogSeqCache, skillLogCache } = BattleLogCompare;
    write('战斗log', '---------------buff数据对比------------------------');
    for (const pairing of buffLogCache.values()) compareBuff(pairing);
    // The loop reads the map itself, so it is emptied only afterwards.
    buffLogCache.clear();
    write('战斗log', '---------------技能顺序对比------------------------');
    // `splice(0)` empties the shared array and returns what it held, so the next command starts
    // with nothing left over.
    for (const order of skillLogSeqCache.splice(0)) compareOrder(order);
    write('战斗log', '---------------技能数值对比------------------------');
    for (const pairing of skillLogCache.splice(0)) compareSkill(pairing, names);
  }

  static compareClientAndSvrFihterAtt(
    logs: readonly Pt_fighter_att_log[],
    entities: ReadonlyMap<number, Entity>,
  ): void {
    write('战斗log', '---------------前后端所有单位的属性比较------------开始--------');
    for (const { wid, att_list } of logs) {
      const entity = entities.get(wid);
      if (!entity) {
        // A unit that the client lacks is reported once, and its attributes are skipped.
        port.log.e(`这个实体不存在:${wid}`);
        continue;
      }
      // Without a fighter component the client's values all read as undefined, so the server's
      // named values show up as differences.
      const own: Attributes = entity[EAFCompType.Fighter]?.baseData ?? {};
      for (const { att_id, att_value } of att_list ?? []) {
        const name = RoleAttrMap[att_id] as AttributeName | undefined;
        // Attribute ids without a name are passed over. The comparison is strict, so a server
        // value of 0 differs from an attribute the client does not have.
        if (!name || own[name] === att_value) continue;
        const lines = [`属性不一致:单位:${wid}的属性:${name}`, `,服务端的值:${att_value}`, `,客户端的值:${own[name]}`];
        complain('战斗log', lines.join('\n'));
      }
    }
    write('战斗log', '---------------前后端所有单位的属性比较------------结束--------');
  }
}

/**
 * Compares only whether both sides have the buff, not its amounts.
 */
function compareBuff({ svrLog, clientLog }: Pairing<Pt_buff_log>): void {
  const log = svrLog ?? clientLog;
  if (!log) return;
  const name = rowOf('cfg_stateV2', log.buff_id)?.state_name;
  const text = `【单位:${log.atk_id}对单位:${log.def_id}释放Buff:${name}】`;
  // This comes before the check of the name, so a one-sided buff with an unknown id is reported as
  // one-sided.
  if (!svrLog || !clientLog) {
    const sides = `${svrLog ? '服务端有' : '服务端没有'},${clientLog ? '客户端有' : '客户端没有'}`;
    complain('战斗Log', `前端后端buff释放不一致,${sides}\n${text}`);
  } else if (name === undefined) {
    complain('战斗Log', `没有这个Buff:${log.buff_id}`);
  } else {
    write('战斗Log', text);
  }
}

function compareOrder({ roundIndex, atkId, skillId, svrTarSeq, clientTarSeq }: TargetOrder): void {
  // Order matters: [3, 5] against [5, 3] is a mismatch. So is [3, 5] against [3], because the
  // missing second id reads as undefined.
  if (svrTarSeq.every((id, i) => id === clientTarSeq[i])) return;
  complain('战斗Log', `[第${roundIndex}回合]服务端和前端技能目标顺序不一致`);
  complain('战斗Log', `[服务端单位:${atkId}技能:${skillId}的目标顺序]:${svrTarSeq}`);
  complain('战斗Log', `[客户端端单位:${atkId}技能:${skillId}的目标顺序]:${clientTarSeq}`);
}

/**
 * Passes no verdict on the numbers; it prints both sides for the developer to compare.
 */
function compareSkill(pairing: SkillPairing, names: readonly AttributeName[]): void {
  // Either side can supply the id. A pairing with neither log ends in the error below.
  const skillId = (pairing.svrLog ?? pairing.clientLog)?.skill_id;
  if (skillId === undefined || !rowOf('cfg_skillV2', skillId)) {
    complain('战斗Log', `没有这个技能:${skillId}`);
    return;
  }
  // An absent side yields the same keys with undefined values, so the two rows still line up.
  const row = (log?: Pt_skill_log, self?: Attributes, target?: Attributes) => ({
    技能结果值: log?.hurt,
    ...Object.fromEntries(names.map((name) => [`攻击方:${name}`, self?.[name]])),
    ...Object.fromEntries(names.map((name) => [`防御方:${name}`, target?.[name]])),
  });
  const { svrLog, svrSelfAttMap, svrTarAttMap, clientLog, clientSelfAttMap, clientTarAttMap } = pairing;
  port.log.i('[战斗log] %o', {
    服务端: row(svrLog, svrSelfAttMap, svrTarAttMap),
    客户端: row(clientLog, clientSelfAttMap, clientTarAttMap),
  });
}
