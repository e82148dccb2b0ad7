import { FightTools } from '#content/kit/FightTools';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { heavy, middle, outlined, size, text } from '#content/kit/type';

const width = 164;
const heroWidth = 130;

const bar = (name: string, back: string, x: number, y: number, length: number) => (
  <>
    <image name={back} {...frame('bar_back')} x={x} y={y} width={length} height={16} />
    <image name={name} {...frame('bar_green')} x={x + 3} y={y + 3} width={length - 6} height={10} />
  </>
);

const hero = (
  <box width={heroWidth} height={100}>
    <image name="skin" width={64} height={64} x={33} y={4} />
    <image name="rank_bg" {...frame('amount')} x={40} y={54} width={50} height={24} />
    <label name="rank_num" x={40} y={54} width={50} height={24} {...middle} fontSize={16} bold color={text.bright} />
    {bar('hp', 'hp_skin', 10, 80, 110)}
  </box>
);

interface TeamSettings {
  box: string;
  leader: string;
  /** Variable names of what tells who it is. */
  name: string;
  level: string;
  rank: string;
  list: string;
  side: { left: number } | { right: number };
}

/** A team: its leader in large, the others below. */
const Team = ({ box, leader, name, level, rank, list, side }: TeamSettings) => (
  <box var={box} top={120} width={width} height={620} {...side} mouseThrough>
    <image name="bg" {...frame('inset')} width={width} height={210} alpha={0.75} />
    <box var={leader} name={leader} width={width} height={200}>
      <label
        var={name}
        name={name}
        y={6}
        width={width}
        height={34}
        {...middle}
        overflow="shrink"
        fontSize={22}
        {...heavy}
      />
      <image skin="uiRes/headicon/ty_quality_white.png" x={32} y={44} width={100} height={100} />
      <image name="skin" x={40} y={52} width={84} height={84} />
      <image var={rank} name={rank} x={4} y={40} width={38} height={38} />
      <image {...frame('amount')} x={47} y={126} width={70} height={30} />
      <label
        var={level}
        name={level}
        x={47}
        y={126}
        width={70}
        height={30}
        {...middle}
        fontSize={size.small}
        bold
        color={text.bright}
        {...outlined}
      />
      {bar('hp', 'hp_skin', 10, 166, 144)}
    </box>
    <list var={list} x={17} y={204} width={heroWidth} height={400} repeatX={1} itemRender={hero} />
  </box>
);

/** Over the fight: both teams with their health, and the time. */
export default (
  <view {...screen} mouseThrough>
    <Team
      box="ply_data"
      leader="f_role"
      name="nick_name"
      level="rank_num"
      rank="img_rank"
      list="_role_list"
      side={{ left: 8 }}
    />
    <Team
      box="enemy_data"
      leader="enemy_role"
      name="nick_name_enemy"
      level="rank_num_enemy"
      rank="img_rank_r"
      list="enemy_role_list"
      side={{ right: 8 }}
    />
    <box var="_tip" width={220} height={76} centerX={0} top={30} mouseThrough>
      <box var="_countdown2" width={220} height={76}>
        <image {...frame('plate')} width={220} height={64} />
        <label var="lab_time" width={220} height={64} {...middle} fontSize={36} {...heavy} color={text.amber} />
      </box>
    </box>
    <FightTools />
  </view>
);
