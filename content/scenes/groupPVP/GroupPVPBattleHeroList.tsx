import { frame } from '#content/kit/frames';
import { heavy, middle, outlined, text } from '#content/kit/type';

const width = 164;

const bar = (member: string, y: number, length: number, isVar = false) => (
  <>
    <image {...frame('bar_back')} x={10} y={y} width={length} height={16} />
    <image
      {...(isVar && { var: member })}
      name={member}
      {...frame('bar_green')}
      x={13}
      y={y + 3}
      width={length - 6}
      height={10}
    />
  </>
);

const hero = (
  <box width={width} height={100}>
    <image name="head" x={50} y={4} width={64} height={64} />
    <image {...frame('amount')} x={57} y={54} width={50} height={24} />
    <label name="lv" x={57} y={54} width={50} height={24} {...middle} fontSize={16} bold color={text.bright} />
    {bar('blood', 80, 144)}
  </box>
);

/** One side of a fight between players: its leader in large, the further heroes below. */
export default (
  <scene width={width} height={620}>
    <image var="img_bg" {...frame('inset')} width={width} height={236} alpha={0.75} />
    <image var="img_rd" skin="uiRes/groupPVP/tab_roleIndex_0.png" x={0} y={40} zOrder={1} width={54} height={30} />
    <label var="txt_rd" y={40} width={50} height={30} {...middle} zOrder={2} fontSize={16} bold color={text.bright} />
    <label var="txt_name" y={4} width={width} height={34} {...middle} overflow="shrink" fontSize={22} {...heavy} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={32} y={44} width={100} height={100} />
    <image var="img_skin" x={40} y={52} width={84} height={84} />
    <image {...frame('amount')} x={47} y={126} width={70} height={30} />
    <label
      var="txt_lv"
      x={47}
      y={126}
      width={70}
      height={30}
      {...middle}
      fontSize={20}
      bold
      color={text.bright}
      {...outlined}
    />
    <label
      var="txt_rank"
      y={158}
      width={width}
      height={28}
      {...middle}
      overflow="shrink"
      fontSize={18}
      color={text.amber}
    />
    {bar('img_hp', 190, 144, true)}
    <list var="list_hero" y={222} width={width} height={400} repeatX={1} itemRender={hero} />
  </scene>
);
