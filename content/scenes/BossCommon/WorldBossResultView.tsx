import { captions, PrimaryButton } from '#content/kit/buttons';
import { gainCell } from '#content/kit/GainCell';
import { Heading } from '#content/kit/Heading';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';

/**
 * Used twice, for the background image and for the box that holds the content, so the two stay
 * aligned. The 660 width with 45 on either side fills the 750 of the panel. The title is a child
 * of the image at -140, which puts it at 40 in the panel, still inside it.
 */
const plate = { x: 45, y: 180, width: 660, height: 580 };
/**
 * The area shared by the three layouts. It leaves 24 on either side of the plate and ends at 460,
 * just above the confirm button at 464, so taller content would run into the button.
 */
const content = { x: 24, y: 130, width: 612, height: 330 };
/**
 * Common to the three reward lists; each adds its own `var`, `y` and `width`. Since `centerX` is
 * set here, they are placed across by centring and need no `x`.
 */
const list = { centerX: 0, height: 134, spaceX: 10, hScrollBarSkin: '', itemRender: gainCell } as const;

/** For those who have helped to beat a boss whose drops go to its owner. */
const lines = [
  { y: 60, text: '首领已被击败', fontSize: size.large, bold: true, color: text.bright },
  { y: 116, text: '参与击败已计入任务，掉落归最后的归属者', fontSize: size.normal, color: text.normal },
  { y: 176, text: '最先到场的队伍获得归属', fontSize: size.normal, color: text.amber },
  { y: 216, text: '归属者被其他队伍击败后，归击败他的队伍', fontSize: size.normal, color: text.amber },
  { y: 256, text: '归属者倒在首领面前后，归伤害最高的队伍', fontSize: size.normal, color: text.amber },
];

/** The result of a boss fight, in three layouts: items and genes, no reward, or items only. */
export default (
  <view {...screen}>
    <Mask var="backMask" beyond />
    <box name="main_box" width={750} height={860} centerX={0} centerY={0} mouseThrough>
      <box name="panel_victory" width={750} height={860} mouseThrough>
        <image name="resultBg" skin="uiRes/battleWin/ty_flat_win.png" sizeGrid="110,60,60,60,0" {...plate}>
          <image name="resultTitle" skin="uiRes/expDungeon/img_falt_win_title.png" x={30} y={-140} />
        </image>
        <box
          name="victoryPopWin"
          var="victoryPopWin"
          width={750}
          height={860}
          mouseThrough
          scripts={[{ runtime: 'Bus/Common/VictoryPopWinComp', props: { bg: '@resultBg', title: '@resultTitle' } }]}
        >
          <box {...plate} mouseEnabled>
            <box var="win_box" {...content} mouseThrough>
              <Heading text="获得奖励" y={0} width={612} more="more_items" />
              <list var="item_list" {...list} y={56} width={470} />
              <list var="gene_list" {...list} y={182} width={590} />
            </box>
            <box var="lose_box" {...content} mouseThrough>
              {lines.map(({ y, ...line }) => (
                <label y={y} width={content.width} height={40} {...middle} {...line} />
              ))}
            </box>
            <box var="rad_box" {...content} mouseThrough>
              <Heading text="拾取物资" y={0} width={612} more="more_finds" />
              <list var="rad_list" {...list} y={100} width={590} />
            </box>
            <PrimaryButton var="btn_sure" y={464} width={270} height={80} centerX={0}>
              <label name="_txt" width={270} height={76} {...captions.primary} text="确定" />
            </PrimaryButton>
          </box>
        </box>
      </box>
    </box>
  </view>
);
