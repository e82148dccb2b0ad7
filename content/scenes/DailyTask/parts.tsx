import type { Children } from '#content/jsx/jsx-runtime';
import { frame } from '#content/kit/frames';
import { outlined, size, text } from '#content/kit/type';

/** A daily task row with its icon and name. */
export const TaskRow = ({ children }: { children: Children }) => (
  <view width={680} height={138}>
    <image {...frame('row')} width={680} height={130} />
    <image {...frame('inset')} x={16} y={15} width={100} height={100} alpha={0.7} />
    <image var="img_icon" x={22} y={21} width={88} height={88} />
    <label var="txt_title" x={134} y={20} fontSize={size.large} bold color={text.bright} {...outlined} />
    {children}
  </view>
);

/** A caption followed by its value. */
export const Count = ({ caption, name, y }: { caption: string; name: string; y: number }) => (
  <>
    <label text={caption} x={134} y={y} fontSize={size.small} color={text.dim} />
    <label var={name} x={134 + 20 * caption.length} y={y} fontSize={size.small} bold color={text.normal} />
  </>
);
