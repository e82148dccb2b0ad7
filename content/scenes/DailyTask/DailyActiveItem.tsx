import { frame } from '#content/kit/frames';
import { middle, outlined, size, text } from '#content/kit/type';

/** An activity reward box and the bar segment that leads to it. */
export default (
  <scene width={84} height={148}>
    <image var="img_pro" {...frame('bar_amber')} y={94} height={14} fill={0} />
    <image skin="uiRes/dailytask/box_plate.png" width={84} height={84} />
    <image var="img_icon" x={42} y={40} width={64} height={64} anchorX={0.5} anchorY={0.5} mouseEnabled />
    <label var="txt_num" right={8} y={58} fontSize={size.small} bold color={text.bright} {...outlined} />
    <image
      var="img_get"
      skin="uiRes/common1/check_on.png"
      x={42}
      y={42}
      width={48}
      height={48}
      anchorX={0.5}
      anchorY={0.5}
      visible={false}
    />
    <image skin="uiRes/dailytask/pin.png" x={32} y={91} width={20} height={20} />
    <label
      var="txt_vitality"
      y={116}
      width={84}
      height={28}
      {...middle}
      fontSize={size.small}
      bold
      color={text.amber}
      {...outlined}
    />
  </scene>
);
