import { screen } from '#content/kit/place';
import { OutfitPage } from './parts';

/** The footprints that a hero leaves. */
export default (
  <view {...screen}>
    <OutfitPage kind="足迹" />
  </view>
);
