/*
 * Puts an icon cell and four lines of text on the Unlocked band. The children use screen
 * coordinates and not offsets from top, so moving the band means moving them too. The flying
 * picture, showImg, is outside Unlocked, so it does not fade with it.
 */
import { pivoted, screen } from '#content/kit/place';
import { golden, middle, outlined, size, text } from '#content/kit/type';
import { Unlocked } from './parts';

/**
 * Centred on x 50 + 325 = 375, the middle of the 750 px band. Likewise showImg at (370, 515) lies
 * exactly on the icon: 295 + 75 and 440 + 75.
 */
const line = { width: 650, x: 50, ...middle, overflow: 'shrink' } as const;

/** Announces an unlocked function. Its icon flies from the cell to its button. */
export default (
  <view {...screen}>
    <Unlocked top={420} height={362}>
      <box var="item" x={295} y={440} width={150} height={150} mouseEnabled>
        <image skin="uiRes/headicon/ty_quality_orange.png" width={150} height={150} />
        <image name="skin" {...pivoted} x={75} y={75} width={116} height={116} />
      </box>
      <label var="open_name" {...line} y={600} height={44} fontSize={size.title} {...golden} />
      <label
        var="open_state"
        {...line}
        y={728}
        height={32}
        fontSize={size.normal}
        bold
        color={text.green}
        {...outlined}
      />
      <label var="open_des1" {...line} y={648} height={36} fontSize={size.normal} color={text.amber} {...outlined} />
      <label var="open_des2" {...line} y={688} height={36} fontSize={size.normal} color={text.bright} {...outlined} />
    </Unlocked>
    <image var="showImg" {...pivoted} x={370} y={515} width={116} height={116} mouseEnabled={false} />
  </view>
);
