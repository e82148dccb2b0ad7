import { screen } from '#content/kit/place';
import { HeroStage } from './HeroStage';

/** The equipment of another player's heroes. */
export default (
  <view {...screen}>
    <HeroStage dock={176} />
  </view>
);
