import { screen } from '#content/kit/place';
import { HeroStage } from './HeroStage';

/** What another player's heroes wear. */
export default (
  <view {...screen}>
    <HeroStage dock={176} />
  </view>
);
