import { ink } from '#content/art/colors';
import { size, text } from './type';

/** The "tap outside to close" hint. Its plate hides the page text behind it. */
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
