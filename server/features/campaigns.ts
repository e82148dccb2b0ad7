/** What a world offers only while it is young. Clients hear when it opens and when it closes. */
import { login, second } from '#server/game/moments';
import { pushTo } from '#server/game/Player';
import { Code } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { World } from '#server/game/World';
import { AppraiseMsg } from '#src/proto';

const news = (campaign_id: number, isOpen: boolean) => ({
  res: { result: Code.success },
  campaign_id,
  is_open: isOpen ? 1 : 0,
});

/** By the client's id of it; it lasts so many seconds. */
export function addCampaign(id: number, duration: number) {
  const stateOfCampaign = stateOf((_: World) => ({ isOpen: true }));
  const endOf = ({ game }: World): number => game.openedAt + duration;
  const isOver = (world: World): boolean => world.game.seconds >= endOf(world);

  login.on((player) => player.push(AppraiseMsg.campaignChanged, news(id, !isOver(player.world))));

  second.on((world) => {
    const campaign = stateOfCampaign(world);
    if (!campaign.isOpen || !isOver(world)) return;
    campaign.isOpen = false;
    pushTo(world.online, AppraiseMsg.campaignChanged, news(id, false));
  });

  const secondsLeft = (world: World): number => Math.max(0, endOf(world) - world.game.seconds);

  return { endOf, isOver, secondsLeft };
}
