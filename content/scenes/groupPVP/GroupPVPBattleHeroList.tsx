/*
 * Draws one team's panel with the leader's portrait, name, rank and health, and a list for the
 * remaining heroes. Most positions come from the TeamPanel kit, so a change there moves this
 * layout too. Attributes written after a spread replace the kit's values, as with the rank label's
 * x of 298; putting them before it could undo them.
 */
import { frame } from '#content/kit/frames';
import {
  HealthBar,
  heroBar,
  heroCell,
  heroHead,
  heroLevel,
  heroList,
  LeaderFrame,
  leaderBar,
  leaderHead,
  leaderLevel,
  levelText,
  TeamGround,
  teamGround,
  teamName,
  teamPanel,
} from '#content/kit/TeamPanel';
import { heavy, size, text } from '#content/kit/type';

/**
 * The order is the stacking order: the level badge and its number must follow the portrait to stay
 * on top of it.
 */
const hero = (
  <box {...heroCell}>
    <image name="head" {...heroHead} />
    <image {...frame('amount')} {...heroLevel} />
    <label name="lv" {...heroLevel} {...levelText} />
    <HealthBar name="blood" {...heroBar} />
  </box>
);

/** One side of a PvP fight: a large portrait of the leader, with the other heroes beside it. */
export default (
  <scene {...teamPanel}>
    <TeamGround>
      <image var="img_bg" {...teamGround} height={222} />
    </TeamGround>
    <label var="txt_name" {...teamName} width={164} fontSize={22} {...heavy} />
    <label var="txt_rank" {...teamName} x={298} width={58} align="right" fontSize={size.small} color={text.amber} />
    <LeaderFrame />
    <image var="img_skin" {...leaderHead} />
    <image var="img_rd" skin="uiRes/groupPVP/tab_roleIndex_0.png" y={4} width={54} height={30} />
    <label var="txt_rd" y={4} width={50} height={30} {...levelText} />
    <image {...frame('amount')} {...leaderLevel} />
    <label var="txt_lv" {...leaderLevel} {...levelText} />
    <HealthBar name="img_hp" isMember {...leaderBar} />
    <list var="list_hero" {...heroList} itemRender={hero} />
  </scene>
);
