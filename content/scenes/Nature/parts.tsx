/*
 * Holds the pieces that the talent views share. `Framed` insets its icon by 9% of the side and
 * sizes it at 82%, so a side of 100 gives an icon of 82 with 9 around it. It uses fixed `var`
 * names, so one view can hold only one `Framed`.
 */
import type { Children } from '#content/jsx/jsx-runtime';
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere } from '#content/kit/place';
import { size, text } from '#content/kit/type';

/**
 * The options popup takes its list width from here, so rows and list stay equally wide.
 */
export const choiceSize = { width: 600, height: 132 };

/** A row of the talent options popup. Without `label`, code sets the button's text. */
export const ChoiceRow = ({ label, children }: { label?: string; children: Children }) => (
  <view {...choiceSize}>
    <image {...frame('row')} {...everywhere} />
    {children}
    <PrimaryButton var="btn_do" label={label} x={414} y={32} width={166} height={68} />
  </view>
);

/** An icon in its frame. */
export const Framed = ({ x, y, side }: { x: number; y: number; side: number }) => (
  <>
    <image var="img_frame" skin="uiRes/headicon/ty_quality_white.png" x={x} y={y} width={side} height={side} />
    <image
      var="img_icon"
      x={x + side * 0.09}
      y={y + side * 0.09}
      width={side * 0.82}
      height={side * 0.82}
      mouseEnabled
    />
  </>
);

/** The label of a filter. */
export const FilterName = ({ label, x }: { label: string; x: number }) => (
  <label text={label} x={x} height={60} valign="middle" fontSize={size.normal} color={text.normal} />
);

/**
 * Uses the same frame picture as `Framed`, but faded. Callers put it first, so it lies under the
 * stone.
 */
export const emptyCell = (side: number) => (
  <image skin="uiRes/headicon/ty_quality_white.png" width={side} height={side} alpha={0.45} />
);
