import { onTestFinished, vi } from 'vitest';
import { stage } from '#engine';
import { assetsOf } from '#server/features/assets';
import { bagOf } from '#server/features/bag/index';
import { totalPower } from '#server/features/heroes/attributes';
import { experienceOf } from '#server/features/heroes/experience';
import { heroesOf } from '#server/features/heroes/Hero';
import type { Session } from '#server/net/Session';
import { SocketEventType } from '#src/framework/network/WebSkNet';
import { type Client, override } from './testClient';

/**
 * Finishes an open client's login without a real scene, and returns helpers to cut and restore its connection. The page
 * counts as hidden meanwhile, so the client waits for `reconnect`.
 */
export async function withCuts({ player, idle }: Pick<Client, 'player' | 'idle'>) {
  override({
    YMain: { showChangeWait: async () => {}, updateWaitViewContent: () => {} },
    common_tips: { showTipsDialog: vi.fn(async () => {}) },
    battle_m: { showMatchUI: vi.fn() },
    maincity_m: { show: vi.fn() },
    main_m: { showMainScene: vi.fn(), showNoneMainView: vi.fn() },
    resMgr: { startGc: () => {} },
  });
  await m.YMain.showScene();
  await idle();

  const closed = () => {
    stage.isVisible = false;
    return new Promise((done) => m.netMgr.getNet().onSkEvent(SocketEventType.ON_CLOSE, done, true));
  };
  onTestFinished(() => {
    stage.isVisible = true;
  });

  return {
    /** Closes the connection from the server's end. */
    async cut(): Promise<void> {
      (player.client as Session).close();
      await closed();
    },

    /** The server processes the next request, but only its first `frames` frames reach the client. */
    async cutAfter(frames: number, send: () => void): Promise<void> {
      const session = player.client as Session;
      const [deliver, receive] = [session.send.bind(session), session.receive.bind(session)];
      let left = frames;
      session.send = (frame) => void (left-- > 0 && deliver(frame));
      session.receive = (frame) => {
        receive(frame);
        session.receive = () => {};
        session.close();
      };
      send();
      await closed();
    },

    /** The next request never reaches the server. */
    async cutBefore(send: () => void): Promise<void> {
      const session = player.client as Session;
      session.receive = () => session.close();
      send();
      await closed();
    },

    /**
     * Shows the page again, and waits until the client has reconnected and received all replies. Throws the error of a
     * listener.
     */
    async reconnect(): Promise<void> {
      const { netMgr } = m;
      const resume = netMgr.resume.bind(netMgr);
      const isBack = new Promise<void>((done, failed) => {
        vi.spyOn(netMgr, 'resume').mockImplementationOnce((refetch) => {
          try {
            resume(refetch);
            done();
          } catch (error) {
            failed(error);
          }
        });
      });
      stage.isVisible = true;
      await isBack;
      await idle();
    },

    /** Returns the client's and the server's state in the same shape, for comparison. */
    bothEnds: () => ({
      client: {
        purse: assetsOf(player).map(({ asset_type }) => m.YMain.getMoney(asset_type)),
        bag: new Map(m.bag_m.sortedBagGoods.map((id) => [id, m.bag_m.getBagItemNumById(id)])),
        power: m.YMain.fightPower,
        pool: m.YMain.expPool,
        levels: m.role_m.getRolesArr().map(({ grade }) => grade),
      },
      server: {
        purse: assetsOf(player).map(({ asset_num }) => asset_num),
        bag: new Map(bagOf(player).all.map(({ id, count }) => [id, count])),
        power: totalPower(player),
        pool: experienceOf(player),
        levels: heroesOf(player).map(({ level }) => level),
      },
    }),
  };
}

/**
 * Like `withCuts`, for a player who goes from the city to the field and back, with the main screen. Only the 3D scenes
 * are missing.
 */
export async function withPlaces(client: Pick<Client, 'player' | 'idle'>) {
  const { show } = m.maincity_m;
  const { showMatchUI, fieldFightCtrl } = m.battle_m;
  const line = await withCuts(client);
  const onEnterSafeMap = async (): Promise<boolean> => {
    await m.battle_m.stopAllFieldFight();
    return true;
  };
  override({ maincity_m: { show }, battle_m: { showMatchUI }, ecsCtrl: { onEnterSafeMap } });
  vi.spyOn(fieldFightCtrl, 'gotoFrontFieldFight').mockResolvedValue(true);
  return line;
}
