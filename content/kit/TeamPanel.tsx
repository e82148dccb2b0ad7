import type { Children } from '#content/jsx/jsx-runtime';
import { frame } from './frames';
import { middle, outlined, size, text } from './type';

// In PvP fights the team panels sit side by side along the top edge, leaving the full width for the fight.

/** Code sets the background's height to about 210 for the leader plus 100 for each further hero. */
const GROUND_SCALE = 0.59;
const cellWidth = 100 * GROUND_SCALE;

export const teamPanel = { width: 367, height: 132 } as const;
export const teamName = { x: 132, y: 6, width: 228, height: 30, valign: 'middle', overflow: 'shrink' } as const;
export const leaderHead = { x: 25, y: 19, width: 76, height: 76 } as const;
export const leaderLevel = { x: 38, y: 80, width: 50, height: 24 } as const;
export const leaderBar = { x: 8, y: 108, width: 110 } as const;
export const heroList = { x: 123, y: 42, width: 4 * cellWidth, height: 84, repeatY: 1 } as const;
export const heroCell = { width: cellWidth, height: 84 } as const;
export const heroHead = { x: 3, y: 2, width: 52, height: 52 } as const;
export const heroLevel = { x: 9, y: 42, width: 40, height: 20 } as const;
export const heroBar = { x: 1, y: 66, width: 56 } as const;
export const levelText = { ...middle, ...outlined, fontSize: size.small, bold: true, color: text.bright } as const;

/**
 * The panel's background. Its child is rotated by 90°, so the height that code sets becomes the length of the dark part
 * behind the heroes.
 */
export const TeamGround = ({ children }: { children?: Children }) => (
  <>
    <image {...frame('inset')} {...teamPanel} alpha={0.95} />
    <box y={teamPanel.height} rotation={-90} scaleX={GROUND_SCALE} scaleY={GROUND_SCALE}>
      {children}
    </box>
  </>
);

export const teamGround = { ...frame('mask'), width: teamPanel.height / GROUND_SCALE, alpha: 0.25 } as const;

export const LeaderFrame = () => (
  <image skin="uiRes/headicon/ty_quality_white.png" x={18} y={12} width={90} height={90} />
);

interface HealthBarSettings {
  /** Names of the bar's fill and track. */
  name: string;
  back?: string;
  /** Makes the fill a member of the binding. */
  isMember?: boolean;
  isEnemy?: boolean;
  x: number;
  y: number;
  width: number;
}

export const HealthBar = ({ name, back, isMember, isEnemy, x, y, width }: HealthBarSettings) => (
  <>
    <image {...(back && { name: back })} {...frame('bar_back')} x={x} y={y} width={width} height={16} />
    <image
      {...(isMember && { var: name })}
      name={name}
      {...frame(isEnemy ? 'bar_red' : 'bar_green')}
      x={x + 3}
      y={y + 3}
      width={width - 6}
      height={10}
    />
  </>
);
