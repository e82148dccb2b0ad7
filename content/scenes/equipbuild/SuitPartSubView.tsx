/*
 * Places ten parts around an open centre: three on the left, five on the right and two at the
 * bottom. Each part's `sink` is its height as a share of the way from `first` to `last`, so the
 * top one gets 0 and the lowest ones get 1. A left part at y 130 gets 110 / 592, about 0.19.
 */
import { SecondaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { golden, heavy, middle, outlined, size, text } from '#content/kit/type';

/**
 * Takes the number as a string, because the file names keep the leading zero.
 */
const placeholder = (number: string) => `uiRes/equipbuild/img_suit_icon_${number}.png`;

/** The `y` of the highest and the lowest part. On a tall screen the parts move apart. */
const [first, last] = [20, 612];

/** A part: a faint icon until it is activated, then its picture and tier. */
const part = (name: string, picture: string, x: number, y: number) => (
  <box var={name} x={x} y={y} sink={(y - first) / (last - first)} width={116} height={116} mouseEnabled>
    <image name="bg" skin="uiRes/headicon/ty_quality_white.png" width={116} height={116} />
    <image name="init" skin={placeholder(picture)} x={18} y={18} width={80} height={80} />
    <image name="icon" x={11} y={11} width={94} height={94} visible={false} />
    <image name="img_grade" {...frame('plate')} x={6} y={80} width={104} height={30} visible={false} />
    <label
      name="txt_grade"
      y={80}
      width={116}
      height={30}
      {...middle}
      fontSize={size.small}
      bold
      color={text.amber}
      {...outlined}
      visible={false}
    />
    <Dot x={92} y={-4} />
  </box>
);

/**
 * The position in the list forms the variable, `equip_00` to `equip_02`, and the height, 130 to
 * 430. Reordering the list therefore gives a part another picture.
 */
const left = ['01', '02', '03'];
/**
 * Deliberately not in numeric order: `equip_10` shows picture 10 and `equip_14` picture 06. The
 * fifth lands on 20 + 4 * 148 = 612, level with the two bottom parts.
 */
const right = ['10', '09', '07', '08', '06'];

/** The ten parts of one ladder. */
export default (
  <view width={700} height={760} top={0} bottom={0} layoutHeight={760} mouseThrough>
    <box var="box_score" centerX={0} y={750} sink={1} width={360} height={60} visible={false}>
      <image {...frame('plate')} width={360} height={60} />
      <hbox centerX={0} height={60} space={10} align="middle">
        <label text="战力" fontSize={size.normal} {...heavy} color={text.normal} />
        <label var="score" fontSize={36} {...golden} />
      </hbox>
    </box>
    {left.map((picture, index) => part(`equip_0${index}`, picture, 14, 130 + index * 150))}
    {right.map((picture, index) => part(`equip_1${index}`, picture, 570, first + index * 148))}
    {part('equip_main', '04', 208, last)}
    {part('equip_next', '05', 376, last)}
    <SecondaryButton
      var="box_attr_btn"
      label="套装属性"
      x={0}
      y={638}
      sink={1}
      width={160}
      height={66}
      labelSize={size.normal}
    />
  </view>
);
