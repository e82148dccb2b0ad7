import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { ModelView } from '#content/kit/ModelView';
import { everywhere, screen } from '#content/kit/place';

/** Shows a hero in its mutated form. */
export default (
  <scene {...screen}>
    <image var="black" {...frame('mask')} {...everywhere} mouseEnabled />
    <box var="box_show" {...screen} centerX={0} centerY={0} mouseEnabled>
      <ModelView
        name="render"
        x={-175}
        y={32}
        width={1100}
        height={1100}
        camera={{ place: [0, 1.2, 7.5], field: 30 }}
        turns
      />
    </box>
    <box var="mtitle" width={420} height={80} centerX={0} top={130}>
      <image {...frame('panel_title')} width={420} />
      <html name="div" y={10} width={420} height={60} />
    </box>
    <PrimaryButton var="btn_close" label="确定" width={260} centerX={0} bottom={120} />
  </scene>
);
