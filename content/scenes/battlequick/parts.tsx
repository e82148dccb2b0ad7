import { PrimaryButton } from '#content/kit/buttons';
import { middle, size, text } from '#content/kit/type';

/** The remaining uses and the use button, which shows the price. */
export const UseButton = ({ y }: { y: number }) => (
  <>
    <PrimaryButton var="btn_use" y={y} width={270} height={80} centerX={0}>
      <html var="price" x={17} y={20} width={235} height={40} mouseEnabled={false} />
    </PrimaryButton>
    <box y={y + 90} width={612} height={30}>
      <hbox centerX={0} height={30} space={8}>
        <label text="今日剩余次数" height={30} {...middle} fontSize={size.small} color={text.dim} />
        <label var="remianNum" text="0" height={30} {...middle} fontSize={size.small} bold color={text.green} />
      </hbox>
    </box>
  </>
);
