/*
 * Builds a fight overlay from one team template used twice, with the timer between the teams. Both
 * panels live in the same view, so each use passes its own variable names; a repeated name would
 * make one team's part replace the other's. The enemy flag runs from the team through to the
 * health bars and also picks the screen edge. The view and its larger boxes let clicks on empty
 * space through to what lies below.
 */
import { FightTools } from '#content/kit/FightTools';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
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
import { heavy, middle, text } from '#content/kit/type';

/**
 * A function, not a constant, because the health bar needs to know its side; each team calls it
 * once for its list. The level's plate and number share one rectangle, and the number is drawn
 * second to stay on top.
 */
const hero = (isEnemy: boolean) => (
  <box {...heroCell}>
    <image name="skin" {...heroHead} />
    <image name="rank_bg" {...frame('amount')} {...heroLevel} />
    <label name="rank_num" {...heroLevel} {...levelText} />
    <HealthBar name="hp" back="hp_skin" isEnemy={isEnemy} {...heroBar} />
  </box>
);

/**
 * The strings become variables on the view, so they must differ between the two teams.
 */
interface TeamSettings {
  /**
   * The whole panel, which sits 4 from the left edge, or from the right for the enemy.
   */
  box: string;
  /**
   * Also used as the name of the leader's box, so it can be found either way.
   */
  leader: string;
  /** Variable names of the labels that identify the player. */
  name: string;
  level: string;
  /**
   * Belongs to an image, unlike the name and the level, which are labels.
   */
  rank: string;
  list: string;
  /**
   * Left out, it counts as false, which gives the left side.
   */
  isEnemy?: boolean;
}

/** A team panel: a large portrait of the leader, with the others beside it. */
const Team = ({ box, leader, name, level, rank, list, isEnemy = false }: TeamSettings) => (
  <box var={box} top={8} {...teamPanel} {...(isEnemy ? { right: 4 } : { left: 4 })} mouseThrough>
    <TeamGround>
      <image name="bg" {...teamGround} height={210} />
    </TeamGround>
    <box var={leader} name={leader} {...teamPanel}>
      <label var={name} name={name} {...teamName} fontSize={22} {...heavy} />
      <LeaderFrame />
      <image name="skin" {...leaderHead} />
      <image var={rank} name={rank} x={2} y={4} width={34} height={34} />
      <image {...frame('amount')} {...leaderLevel} />
      <label var={level} name={level} {...leaderLevel} {...levelText} />
      <HealthBar name="hp" back="hp_skin" isEnemy={isEnemy} {...leaderBar} />
    </box>
    <list var={list} {...heroList} itemRender={hero(isEnemy)} />
  </box>
);

/** The arena's fight overlay: both teams with their health, and the timer. */
export default (
  <view {...screen} mouseThrough>
    <Team box="ply_data" leader="f_role" name="nick_name" level="rank_num" rank="img_rank" list="_role_list" />
    <Team
      box="enemy_data"
      leader="enemy_role"
      name="nick_name_enemy"
      level="rank_num_enemy"
      rank="img_rank_r"
      list="enemy_role_list"
      isEnemy
    />
    <box var="_tip" width={200} height={48} centerX={0} top={144} mouseThrough>
      <box var="_countdown2" width={200} height={48}>
        <image {...frame('plate')} width={200} height={48} />
        <label var="lab_time" width={200} height={48} {...middle} fontSize={32} {...heavy} color={text.amber} />
      </box>
    </box>
    <FightTools />
  </view>
);
