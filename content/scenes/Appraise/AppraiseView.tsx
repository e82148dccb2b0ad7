/*
 * Draws a showroom with two states in one place: an idle box with the start button, and an area
 * with shelves that starts hidden. A script swaps them by visibility, while the title, the times,
 * the seconds and the price plate lie outside both and stay through the swap. The main box is a
 * sibling of the page, not its child, so its parts use screen positions and draw over the
 * background.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { golden, heavy, middle, outlined, size, text } from '#content/kit/type';

/** Shelves for the boxes, as [y, width]. Lower ones are nearer and therefore wider. */
const shelves = [
  [451, 660],
  [621, 676],
  [791, 690],
  [961, 704],
] as const;

/** The boxes reach the page's frame at their full size. */
const shrunk = { x: 375, y: 706, pivotX: 375, pivotY: 706, scaleX: 0.91, scaleY: 0.91 };

/**
 * Spreads a label over the whole screen width, so its text is centred without an x and stays
 * centred when its length changes.
 */
const line = { width: screen.width, ...middle };

/**
 * In the shelf area, the shrunk settings come after the screen's so that their position wins.
 * Position and pivot are equal, so the point (375, 706) stays put and the rest draws towards it:
 * the first shelf's picture at y 451 + 24 = 475 appears at 706 - 231 × 0.91, about 496. The last
 * one ends near 1018, above the plate at 1060.
 */
export default (
  <view {...screen}>
    <TabPage>
      <image skin="uiRes/imgs/img_showroom_bg.png" left={-12} right={-12} top={-15} bottom={-13} />
    </TabPage>
    <box name="main_box" {...screen}>
      <label text="慧眼鉴宝" y={170} height={70} {...line} fontSize={56} {...golden} />
      <hbox centerX={0} y={250} height={32} align="middle">
        <label var="txt_timeTitle" fontSize={size.normal} color={text.normal} {...outlined} />
        <label var="txt_time" fontSize={size.normal} bold color={text.green} {...outlined} />
      </hbox>
      <SecondaryButton var="btn_help" x={570} y={180} width={140} height={54} />
      <box var="box_idle" {...screen} mouseThrough>
        <image skin="uiRes/appraise/img_shelf.png" x={125} y={724} width={500} height={80} />
        <image skin="uiRes/appraise/img_prize_box.png" x={185} y={438} />
        <label
          text="十六只宝箱，只能带走一只"
          y={822}
          height={40}
          {...line}
          fontSize={size.large}
          color={text.bright}
          {...heavy}
        />
        <PrimaryButton var="btn_start" x={225} y={920} width={300} height={92} />
      </box>
      <box var="box_area" {...screen} {...shrunk} mouseThrough visible={false}>
        {shelves.map(([y, width]) => (
          <image skin="uiRes/appraise/img_shelf.png" centerX={0} y={y + 24} width={width} height={64} />
        ))}
      </box>
      <label var="txt_seconds" y={296} height={64} {...line} fontSize={56} color={text.amber} {...heavy} />
      <image {...frame('plate')} x={75} y={1060} width={600} height={96} />
      <html var="txt_price" x={75} y={1074} width={600} height={30} />
      <label var="txt_times" y={1108} height={34} {...line} fontSize={size.normal} bold color={text.amber} />
    </box>
  </view>
);
