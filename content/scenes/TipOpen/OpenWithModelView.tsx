/*
 * Puts a model, two lines of text and a button on the Unlocked band. The model view starts at y
 * 150, which is 150 px above the band, and ends at 830, where the name begins. The button has no
 * label of its own: a centred hbox holds its text and a time, so the pair stays centred whatever
 * their lengths.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { ModelView } from '#content/kit/ModelView';
import { screen } from '#content/kit/place';
import { golden, middle, outlined, size, text } from '#content/kit/type';
import { Unlocked } from './parts';

/**
 * Each label adds its own y and height. The name ends at 874 and the description starts at 878, so
 * a taller line needs the ones below moved.
 */
const line = { width: 650, x: 50, ...middle, overflow: 'shrink' } as const;

/** Announces an unlocked function with a model. */
export default (
  <view {...screen}>
    <Unlocked top={300} height={740}>
      <image var="backdrop" skin="uiRes/openPrediction/img_function_bg_02.png" x={125} y={260} />
      <ModelView
        name="item"
        x={35}
        y={150}
        width={680}
        height={680}
        camera={{ place: [3.8, 1.9, 4.8], turn: [-12, 38, 0], field: 32 }}
        mouseEnabled
      />
      <label var="open_name" {...line} y={826} height={48} fontSize={size.title} {...golden} />
      <label var="open_des" {...line} y={878} height={36} fontSize={size.normal} color={text.bright} {...outlined} />
      <PrimaryButton var="btn_get" x={235} y={926} width={280} height={84}>
        <hbox name="box_get" centerX={0} height={80} space={8} align="middle">
          <label name="label_get" fontSize={size.large} bold color={text.onAmber} />
          <label name="label_time" fontSize={size.normal} color={text.onAmber} />
        </hbox>
      </PrimaryButton>
    </Unlocked>
  </view>
);
