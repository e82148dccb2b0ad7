/*
 * Describes a man in a dark coat with a feathered collar, an eye patch, a hat and a crow, and
 * returns the string from civilian. The feathers and the crow are joined into one solid on the
 * chest bone, so the bird stays fixed to the shoulder as the chest moves. Only a resting pose is
 * supplied, with no idle habit of his own.
 */
import { range } from 'es-toolkit';
import type { Pose } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, Solid, tube } from '#content/models/kit/Solid';
import { belt, collar, skirt, vest } from '../gear';
import { beard } from '../hairstyles';
import { hairCap, head, lock } from '../head';
import { type Build, man } from '../human';
import { civilian } from '../humanModel';
import { black, gold } from '../materials';
import { relaxed } from '../moves';
import { dressed, skins } from '../people';

/**
 * Shared by the crow and by the collar's feathers, so bird and coat match.
 */
const feather = paint(0x2c3350, { rough: 0.4 });

/** A perched crow with its feet at the origin. */
const crow = (): Solid =>
  Solid.join(
    tube(
      [
        [0, -0.01, -0.2],
        [0, 0.04, -0.08],
        [0, 0.08, 0],
        [0, 0.14, 0.04],
        [0, 0.18, 0.05],
      ],
      [0.02, 0.035, 0.062, 0.045, 0.028],
      feather,
    ),
    ball(0.04, feather, 6).move(0, 0.19, 0.06),
    tube(
      [
        [0, 0.19, 0.085],
        [0, 0.175, 0.17],
      ],
      [0.019, 0.002],
      gold,
      { sides: 4, up: [0, 1, 0] },
    ),
    box(0.074, 0.012, 0.014, glowing(0xff5040)).move(0, 0.202, 0.075),
  );

/** The black market's dealer, in a feathered coat with a crow on his shoulder. He loads with the city, so keep him light. */
export function smuggler(name: string): string {
  // Nothing in the pieces below reads the shoulder width directly; the crow's x of 0.25 is a fixed
  // number and has to be adjusted by hand if the build gets wider.
  const build: Build = { ...man, bulk: 0.98, limbs: 1 };
  const coat = paint(0x4c4860);
  const violet = paint(0x8a4ac8);
  const grey = paint(0xb8bcc4);
  // Built in violet and kept in a variable because its solid is repainted below while its other
  // fields are reused. The coat colour goes on wherever z < 0 or |x| > 0.12, which leaves a violet
  // strip 0.24 wide down the front: a point at x = 0.1 in front stays violet, one at x = 0.13 does
  // not.
  const waistcoat = vest(build, 1.0, 1.44, violet, 0.006);
  // The neck's -6 cancels the spine's 6, so the head stays level while the body leans.
  const rest: Pose = {
    ...relaxed,
    spine: [6, 0, 0],
    neck: [-6, 0, 0],
    armR: [-14, 0, -12],
    foreR: [-84, 30, 0],
  };
  // The twelve feathers are turned 30 apart, starting at 15, so they close the full circle with
  // none pointing straight ahead. Scaling comes after the turn, so it squeezes the whole ring into
  // an oval, wide in x and shallow in z, to suit the shoulders. The crow's feet are at its origin,
  // so its move gives the perch point directly.
  return civilian(
    name,
    {
      build,
      height: 2.1,
      body: [
        ...dressed(build, {
          skin: skins.tan,
          trunk: coat,
          arms: coat,
          hands: black,
          legs: black,
          boots: { sole: black, top: coat },
        }),
        { ...waistcoat, solid: waistcoat.solid.paint(coat, ({ x, z }) => z < 0 || Math.abs(x) > 0.12) },
        skirt(build, 0.98, 0.4, 0.09, coat, violet, 50),
        collar(build, coat, violet, 0.1, 120),
        ...belt(build, { strap: black, buckle: gold }),
        {
          solid: Solid.join(
            ...range(12).map((index) =>
              lock(
                [
                  [0, 1.51, 0.08],
                  [0, 1.47, 0.21],
                  [0, 1.33, 0.3],
                ],
                0.075,
                feather,
                [0, 1, 0],
                0.25,
              )
                .turn(0, 15 + index * 30, 0)
                .scale(1.08, 1, 0.66),
            ),
            crow().turn(0, -30, 0).move(0.25, 1.47, 0),
          ),
          bones: 'chest',
        },
      ],
      head: [
        ...head({ skin: skins.tan, eyes: paint(0xc89030), brows: grey, stern: 18 }),
        hairCap(grey),
        ...beard(grey, 0.08),
        // The eye patch and its strap.
        ball(0.028, black, 6).scale(1, 0.9, 0.4).turn(0, 14, 0).move(0.04, 0.106, 0.106),
        tube(
          [
            [0.094, 0.09, 0.03],
            [0.076, 0.096, 0.08],
            [0.04, 0.112, 0.11],
            [0, 0.146, 0.115],
            [-0.05, 0.19, 0.104],
          ],
          [0.005],
          black,
          { sides: 3 },
        ),
        lathe(
          [
            [0.18, 0],
            [0.185, 0.01],
            [0.112, 0.018],
            [0.11, 0.052],
            [0.12, 0.135],
          ],
          [coat, coat, violet, coat],
          10,
          { crease: 45 },
        )
          .scale(1, 1, 1.12)
          .turn(-6, 0, 5)
          .move(0, 0.19, -0.004),
      ],
    },
    { rest },
  );
}
