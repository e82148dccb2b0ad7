import type { Id } from '#src/proto';

/** The tabbed window of the bosses. Each mode adds its page. */
export const bossCopyType = 'bossCopy';

/** Screens that `showBossUI` opens. */
export enum BossUI {
  WorldBossUIView = 1,
  WorldBossBattleUIView,
  WorldBossLogUIView,
  RadiationJungleUIView,
  RadJungleBattleUIView,
  NeutralCopySelectView,
}

/** Layers of a boss's HP bar, from the top one down. */
export const blood_skin = [
  'uiRes/common1/blood_red.png',
  'uiRes/common1/blood_blue.png',
  'uiRes/common1/progress_02.png',
  'uiRes/topFrame/gblood_02.png',
];

export const UNNAMED_BOSS = '首领';

export interface BossHpData {
  readonly lvl?: number;
  readonly headIcon: string;
  readonly name?: string;
  /** Number of layers in the bar. */
  readonly bloodNum: number;
  readonly top?: number;
  readonly centerX?: number;
  readonly bottom?: number;
  /** Called when the boss's portrait is tapped. */
  readonly onClickDetail?: () => void;
}

export interface HpUpdate {
  readonly curHp: number;
  readonly initHp: number;
}

/** Who won a boss's drops, and when (server time in seconds). */
export interface OwnerRecord {
  readonly nickname: string;
  readonly role_id: Id;
  readonly get_time: number;
}

export enum ReviveKind {
  safeZone = 1,
  inPlace,
}

export enum BossResult {
  won = 1,
  /** A result without drops. */
  lost,
  /** A result with radiation jungle drops. */
  jungle,
}
