import { pivoted } from './place';

interface TierBadgeSettings {
  var?: string;
  name?: string;
  skin?: string;
  /** Position of the centre. */
  x: number;
  y: number;
  size?: number;
}

const natural = 240;
const spot = { width: 0, height: 0 };

/** A PvP tier badge. Code adds its stars and lightning, which scale with it. */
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
