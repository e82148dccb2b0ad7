import { frame } from '#content/kit/frames';
import { heavy, middle, outlined, size, text } from '#content/kit/type';

/** A dungeon layer with its number and hero requirement. */
export const layerCell = (
  <box width={660} height={112}>
    <image {...frame('row')} width={660} height={106} />
    <image name="chosen" {...frame('row_on')} width={660} height={106} />
    <image skin="uiRes/headicon/ty_quality_orange.png" x={18} y={15} width={76} height={76} />
    <label name="_id" x={18} y={15} width={76} height={76} {...middle} fontSize={36} color={text.amber} {...heavy} />
    <label name="_layer" x={116} y={20} fontSize={size.large} bold color={text.bright} {...outlined} />
    <label name="_condition" x={116} y={62} fontSize={size.small} color={text.normal} />
    <image name="lock" skin="uiRes/common1/icon_lock.png" right={28} y={30} width={44} height={44} />
  </box>
);
