import { pivoted } from './place';

interface TierBadgeSettings {
  var?: string;
  name?: string;
  skin?: string;
  /** Its middle. */
  x: number;
  y: number;
  size?: number;
}

const natural = 240;
const spot = { width: 0, height: 0 };

/** A tier of the player fights. Code places its stars and lightning, which grow and shrink with it. */
export const TierBadge = ({ size = natural, ...place }: TierBadgeSettings) => (
  <image
    skin="uiRes/arena/icon_badges_07.png"
    {...place}
    {...pivoted}
    width={natural}
    height={natural}
    scaleX={size / natural}
    scaleY={size / natural}
  >
    <box name="lightningPos" {...spot} />
    <box name="starPos1" {...spot} />
    <box name="starPos2" {...spot} />
    <box name="starPos3" {...spot} />
  </image>
);
