import { PrimaryButton } from '#content/kit/buttons';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { HelpLink, pageWidth } from '../Ride/parts';

/** The mechas of the heroes, and refining. */
export default (
  <view {...screen}>
    <TabPage>
      <box var="outerMechaView" y={124} width={pageWidth} height={820} grow={1} mouseThrough />
      <box var="main_box" y={-6} width={530} height={112} mouseThrough />
      <HelpLink x={540} y={24} />
      <PrimaryButton var="btn_purify" label="精 炼" x={210} y={958} sink={1} width={260} height={76} />
    </TabPage>
  </view>
);
