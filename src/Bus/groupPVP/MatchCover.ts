import { Box, NodeEvent, set, timer } from '#engine';
import { EGroupPVPStatus, groupPVPMatchTotal, groupPVPTeamSeqTotal } from '#src/config/groupPvp';
import { LayerType } from '#src/ui';
import { showRefusal } from '#src/ui/tips/refusals';

/** Maximum duration of each state before the first bout, in seconds. */
const longest: Partial<Record<EGroupPVPStatus, number>> = {
  [EGroupPVPStatus.match]: groupPVPMatchTotal,
  [EGroupPVPStatus.setSeq]: 2 * groupPVPTeamSeqTotal,
  [EGroupPVPStatus.wait]: 2 * groupPVPTeamSeqTotal,
};

/**
 * Blocks taps on the main screen and on tabbed windows between a challenge and its first bout. The server starts that
 * bout wherever the player is, so no other fight may begin meanwhile.
 */
export class MatchCover {
  private node: Box | undefined;

  get isShown(): boolean {
    return Boolean(this.node?.parent);
  }

  update(status: EGroupPVPStatus): void {
    const seconds = longest[status];
    this.hide();
    if (!seconds) return;
    this.node ??= createCover();
    m.gLayerMgr.getLayerByType(LayerType.TopUILayer)?.addChild(this.node);
    // The push that ends the state is lost if the connection is cut.
    timer.once(1000 * seconds, this, this.hide);
  }

  private hide(): void {
    timer.clear(this, this.hide);
    this.node?.removeSelf();
  }
}

function createCover(): Box {
  const cover = set(new Box(), { name: 'matchCover', left: 0, right: 0, top: 0, bottom: 0 });
  cover.on(NodeEvent.CLICK, null, () => showRefusal('对决即将开始'));
  return cover;
}
