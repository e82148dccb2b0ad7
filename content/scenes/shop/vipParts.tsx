import { Bar } from '#content/kit/Bar';
import { Dot } from '#content/kit/Dot';
import { golden, middle, outlined, size, text } from '#content/kit/type';

/** The player's VIP level and progress to the next. 612 points wide. */
export const VipProgress = ({ plus = false, x = 0, y = 0 }) => (
  <box x={x} y={y} width={612} height={132} mouseThrough>
    <image skin="uiRes/shop/icon_vip.png" x={14} y={2} width={92} height={92} />
    <label var="txt_grade" y={88} width={120} height={40} {...middle} fontSize={size.large} {...golden} />
    <Bar name="bar_exp" x={130} y={24} width={plus ? 404 : 460} height={34} />
    <label
      var="txt_exp"
      x={130}
      y={24}
      width={plus ? 404 : 460}
      height={34}
      {...middle}
      fontSize={size.small}
      bold
      color={text.bright}
      {...outlined}
    />
    {plus && (
      <box var="btn_add" x={544} y={14} width={54} height={54} mouseEnabled>
        <image skin="uiRes/common1/btn_plus.png" width={54} height={54} />
        <Dot x={36} y={-4} />
      </box>
    )}
    <html var="txt_next" x={130} y={74} width={474} height={40} />
  </box>
);
