import { vi } from 'vitest';
import { Signal } from '#engine';
import { openScreens } from '#src/Bus/Common/testScreens';
import { RadJungleModule } from '#src/Bus/RadJungle/RadJungleModule';
import { WorldBossCopyModule } from '#src/Bus/WorldBoss/WorldBossCopyModule';
import type { FixtureRows } from '#src/config/fixture';
import { GEventMgr } from '#src/framework/events/GEventMgr';
import type { Draft, Replies } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';

type Answer = Record<string, unknown> | number;

export const showTip = vi.spyOn(D2TweenEffectUtil, 'showTipsDownToUp').mockReturnValue();
export const showCaption = vi.spyOn(D2TweenEffectUtil, 'showColorTipsLeftOrRight').mockReturnValue();
export const settle = () => new Promise((done) => setTimeout(done));

/** The server's side: what it says to each request (a number refuses), what it was asked, and who listens. */
export const server = {
  answers: new Map<number, Answer>(),
  asked: [] as [id: number, body: object][],
  listeners: new Map<number, ((message: { data: never }) => void)[]>(),
};

export const ME = 1;

export function push<Id extends keyof Replies>(id: Id, data: Draft<Replies[Id]>): void {
  for (const listener of server.listeners.get(id) ?? []) listener({ data: data as never });
}

/** Both modes of shared bosses over real screens; the fight and the maps only note their calls. */
export function openField(rows: FixtureRows): void {
  vi.clearAllMocks();
  server.answers.clear();
  server.listeners.clear();
  server.asked = [];
  openScreens({
    cfg_hero: [{ id: 1, name: 'class', model_id: 1 }],
    cfg_mode: [{ id: 1, headicon: 'a.png' }],
    cfg_monster: [{ id: 9, monstername: 'ape', profession: 1, lv: 3 }],
    cfg_error: [{ id: 42, errorMsg: 'refused' }],
    ...rows,
  });
  const on = (id: number, listener: (message: { data: never }) => void): void =>
    void server.listeners.set(id, [...(server.listeners.get(id) ?? []), listener]);
  const done = vi.fn(async () => true);
  Object.assign(m, {
    gEventMgr: new GEventMgr(),
    wboss_m: new WorldBossCopyModule(),
    RadJungle_m: new RadJungleModule(),
    netMgr: {
      on,
      offAll: (id: number) => server.listeners.delete(id),
      tagLogOn: (id: number, take: (isFine: boolean, data: never) => void) => on(id, ({ data }) => take(true, data)),
      getErrByCode: () => '',
      request(id: number, body: object, callback: (message: object) => void) {
        server.asked.push([id, body]);
        const answer = server.answers.get(id) ?? {};
        const reply = typeof answer === 'number' ? { res: { result: answer } } : { res: { result: 1 }, ...answer };
        queueMicrotask(() => callback({ data: reply }));
      },
    },
    YMain: {
      plyId: ME,
      default_skin: 'head.png',
      isLoginEnd: true,
      isReconnect: false,
      set_hp_perc: vi.fn(),
      resetHp: vi.fn(),
      isLimit: (level: number) => level <= 20,
    },
    bag_m: { getNumByTabId: vi.fn(() => 0), item_num_change: new Signal() },
    main_m: { updateBtnById: vi.fn(), showMainScene: vi.fn() },
    common_tab: { refreshETabViewBtns: vi.fn(), hideETabView: vi.fn(), showETabViewByType: vi.fn() },
    common_popUp_m: { hideBossInfoDialog: vi.fn() },
    maincity_m: { hide: vi.fn() },
    vip: { hasVipFunc: () => false },
    bossCommon_m: {
      showBossHpUI: vi.fn(),
      updateBossHpBar: vi.fn(),
      hideBossHpUI: vi.fn(),
      plyHPUI: vi.fn(),
      showBossUI: vi.fn(),
      showIfRelife: vi.fn(),
      showInspire: vi.fn(),
      updateInspire: vi.fn(),
    },
    battle_m: {
      startWorldBossFight: done,
      startRadJunglBossFight: done,
      stopMpBossFight: done,
      onMutiPlayerBossDead: done,
      onBossFightPlayersUpdate: vi.fn(),
    },
    ecsCtrl: {
      onEnterSafeMap: done,
      getLastSafePos: () => undefined,
      getCurMapNpcMap: () => undefined,
      updateBossHp: vi.fn(),
      gotoNPC: vi.fn((_: number, onArrive: () => void) => onArrive()),
    },
    WarResult_m: { war_res: 0, setGainGoods: vi.fn(), showBossResult_lose: vi.fn() },
  });
}

/** A player as the pushes of every second tell of him. */
export const player = (play_id: number, hp = 100) => ({
  play_id,
  nickname: `p${play_id}`,
  role_init_hp: 100,
  role_now_hp: hp,
  radiation: 7,
  hero_info_list: [{ id: play_id * 10, hero_id: 1, hero_init_hp: 100, hero_now_hp: hp, index: 1 }],
});
