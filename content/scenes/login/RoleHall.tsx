import type { Children } from '#content/jsx/jsx-runtime';
import { Ground } from '#content/kit/Ground';
import { ModelView } from '#content/kit/ModelView';
import { pivoted } from '#content/kit/place';

/** Vertical offset of the background's gate from the centre of the screen. */
export const gate = -74;

interface RoleHallSettings {
  /** Variable names of the pictures that fill the gate with light. */
  lights: readonly string[];
  /** Drawn in front of the hero. */
  children?: Children;
}

/** A hero in front of the hall's gate. */
export const RoleHall = ({ lights, children }: RoleHallSettings) => (
  <>
    <Ground skin="uiRes/createRoleBg.jpg" />
    <box width={750} height={900} centerX={0} centerY={gate} mouseThrough>
      <image var="dial" skin="uiRes/createRole/dial.png" {...pivoted} x={375} y={450} width={690} height={690} />
      {lights.map((name) => (
        <image var={name} x={-35} y={40} width={820} height={820} />
      ))}
      <ModelView
        name="hero_texture"
        x={-152}
        y={-77}
        width={1054}
        height={1054}
        camera={{ place: [0, 1.6, 7.5], turn: [-5, 0, 0], field: 28 }}
        turns
      />
      {children}
    </box>
  </>
);
