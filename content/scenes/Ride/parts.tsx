import { frame } from '#content/kit/frames';
import { middle, outlined, size, text } from '#content/kit/type';

/** Width of a page's content. */
export const pageWidth = 680;

/** On a tall screen the workshop's wall gets taller between its tools and its floor. */
export const garage = { skin: 'uiRes/ride/img_car_a.png', sizeGrid: '165,0,300,0,0', width: pageWidth };

export const HelpLink = ({ x, y }: { x: number; y: number }) => (
  <box x={x} y={y} width={150} height={48} mouseThrough>
    <image var="rule_tips" skin="uiRes/common1/btn_help.png" width={44} height={44} y={2} mouseEnabled />
    <label text="规则说明" x={50} height={48} valign="middle" fontSize={size.small} color={text.amber} {...outlined} />
  </box>
);

/** A cost item with the amount that the player owns. */
export const cost = (
  <box width={116} height={134}>
    <image name="rare" skin="uiRes/headicon/ty_quality_white.png" x={8} width={100} height={100} />
    <image name="icon" x={16} y={8} width={84} height={84} mouseEnabled />
    <label name="num" y={102} width={116} height={30} {...middle} overflow="shrink" fontSize={22} bold {...outlined} />
  </box>
);

export const Costs = ({ x, y }: { x: number; y: number }) => (
  <list var="list_cost" x={x} y={y} width={250} height={134} repeatX={2} repeatY={1} spaceX={8} itemRender={cost} />
);

/** A name on a plate. */
export const NamePlate = ({ name, y }: { name: string; y: number }) => (
  <>
    <image {...frame('plate')} x={150} y={y} width={380} height={54} />
    <label var={name} x={150} y={y} width={380} height={54} {...middle} fontSize={size.large} bold {...outlined} />
  </>
);
