import { ink } from '#content/art/colors';
import { size, text } from './type';

/** Tells that a tap beside the window closes it. Its plate hides the texts of the page below. */
export const CloseTip = ({ name = 'closeTips', ...place }: { name?: string; y?: number; bottom?: number }) => (
  <label
    name={name}
    text="点击空白处返回"
    fontSize={size.small}
    color={text.normal}
    bgColor={ink}
    padding="6,20,6,20"
    centerX={0}
    {...place}
  />
);
