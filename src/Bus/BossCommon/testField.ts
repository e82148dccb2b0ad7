/*
 * Sets up a test client for the shared boss modes, with mocks in place of the fight, the map and
 * the result screens. A test passes its own config rows to `openField` and feeds the mode with
 * records built by `player`.
 */
import { vi } from 'vitest';
import type { FixtureRows } from '#src/config/fixture';
import { type Client, openClient, override } from '#src/game/testClient';

/**
 * Also the `plyId` of the client, so `player(ME)` builds the user's own record.
 */
export const ME = 1;

/** Opens a client for the modes of shared bosses. The fight, the maps and the result screens only record their calls. */
export async function openField(rows: FixtureRows): Promise<Client> {
  // Rows given by the caller come last and replace a whole default table, not single rows of it.
  const client = await openClient({
    cfg_monster: [{ id: 9, monstername: 'ape', profession: 1, lv: 3 }],
    cfg_error: [{ id: 42, errorMsg: 'refused' }],
    ...rows,
  });
  // One mock serves four fight methods, so its call count is their sum.
  const done = vi.fn().mockResolvedValue(true);
  override({
    YMain: { plyId: ME, isLoginEnd: true, set_hp_perc: vi.fn(), isLimit: (level) => level <= 20 },
    main_m: { updateBtnById: vi.fn(), showMainScene: vi.fn() },
    bossCommon_m: { showBossHpUI: vi.fn(), updateBossHpBar: vi.fn(), plyHPUI: vi.fn(), showBossUI: vi.fn() },
    battle_m: {
      startWorldBossFight: done,
      startRadJunglBossFight: done,
      stopMpBossFight: done,
      onMutiPlayerBossDead: done,
      onBossFightPlayersUpdate: vi.fn(),
    },
    ecsCtrl: {
      onEnterSafeMap: vi.fn().mockResolvedValue(true),
      getLastSafePos: () => undefined,
      // Without a map of NPCs, `updateBossInfoHud` skips each boss.
      getCurMapNpcMap: () => undefined,
      updateBossHp: vi.fn(),
      // Arrives at once, so tests need no walking time.
      gotoNPC: (_, onArrive) => onArrive?.(),
    },
    WarResult_m: { setGainGoods: vi.fn(), showBossResult_lose: vi.fn() },
  });
  return client;
}

/** Builds a player record as sent in the once-a-second push. */
export const player = (play_id: number, hp = 100) => ({
  play_id,
  nickname: `p${play_id}`,
  role_init_hp: 100,
  role_now_hp: hp,
  radiation: 7,
  hero_info_list: [{ id: play_id * 10, hero_id: 1, hero_init_hp: 100, hero_now_hp: hp, index: 1 }],
});
