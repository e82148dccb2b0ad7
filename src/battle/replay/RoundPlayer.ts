/*
 * Steps through the rounds of a report on a timer and applies each to the shared fighter array.
 * When the rounds run out it idles for a few steps, stops itself and calls `onEnd`. Stopping from
 * outside drops the replay without that call.
 */
import { partition } from 'es-toolkit';
import { STEP_MS } from '#src/config/units';
import { coolDownSpecialEfCd, type SpecialEfConfig } from '#src/d3/effects/specialEfBudget';
import { CampType, EAFCompType, type Entity } from '#src/ecs/core';
import type { Pt_b } from '#src/proto';
import type { OnHpUpdate } from '../battleTypes';
import { FightSteps } from '../FightSteps';
import { hpSharesOf } from '../hpShares';
import { AutoFightAI } from '../rules/AutoFightAI';

/** Steps between the last round and the end, so that the last hit can be seen. */
const END_STEPS = 10;

export interface Replay {
  readonly rounds: readonly Pt_b[];
  /** Fighters in the report's index order. Late joiners are appended. */
  readonly entities: Entity[];
  readonly budget: SpecialEfConfig | undefined;
  readonly onHpUpdate: OnHpUpdate | undefined;
  readonly onEnd: () => void;
}

/** Plays a report's rounds, one every tenth of a second. */
export class RoundPlayer {
  private readonly steps = new FightSteps();
  private replay: Replay | undefined;
  private roundIndex = 0;
  private endCount = 0;

  start(replay: Replay): void {
    this.stop();
    this.replay = replay;
    this.roundIndex = 0;
    this.endCount = 0;
    this.steps.start(() => this.battleFightLoopV2());
  }

  stop(): void {
    this.steps.stop();
    this.replay = undefined;
  }

  private battleFightLoopV2(): void {
    const { replay } = this;
    if (!replay) return;
    const round = replay.rounds[this.roundIndex];
    // Past the last round the lookup is undefined and the idle steps are counted. With 3 rounds,
    // steps 1 to 3 play and `onEnd` comes on step 13.
    if (round) this.play(replay, round);
    else if (++this.endCount === END_STEPS) {
      ELog.i('战斗结束');
      // Stops first, so that `onEnd` can start another replay.
      this.stop();
      replay.onEnd();
    }
  }

  private play({ entities, budget, onHpUpdate }: Replay, round: Pt_b): void {
    const { ecsCtrl, battle_m } = m;
    coolDownSpecialEfCd(battle_m.specialEfConfig, STEP_MS);
    // Late joiners must exist before the round that may refer to them is played.
    if (round.pch.length > 0) ecsCtrl.createMonsterFighterByServer(round.pch, entities);
    AutoFightAI.playOnRoundV2(entities, round, this.roundIndex, ecsCtrl.world, budget);
    this.roundIndex++;
    if (!onHpUpdate) return;
    // Split by camp mark, not by array order, because a defending player's heroes come second.
    const [own, enemies] = partition(entities, isOwn);
    onHpUpdate(hpSharesOf(own), hpSharesOf(enemies));
  }
}

const isOwn = (entity: Entity): boolean => entity[EAFCompType.Fighter]?.campType === CampType.Own;
