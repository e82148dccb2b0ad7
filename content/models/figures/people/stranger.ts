/*
 * Describes a hooded, masked figure with a glowing cube in front of his chest and returns
 * civilian's string for it. The hood and the eyes are shaped beforehand, since both need several
 * steps in a fixed order. There is no idle habit, just the resting pose.
 */
import { both, type Pose } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, plate, Solid } from '#content/models/kit/Solid';
import { belt, capeOf, onBoth, pauldron, scarf, skirt, sleeve, vest } from '../gear';
import { man } from '../human';
import { civilian } from '../humanModel';
import { black, gold, white } from '../materials';
import { relaxed } from '../moves';
import { dressed } from '../people';

/** The barrier's mysterious merchant: hooded and masked, with a relic floating between his hands. */
export function stranger(name: string): string {
  // This is the shared man object itself, not a copy, so any override needs a spread first.
  const build = man;
  const robe = paint(0x3a3c94);
  const night = paint(0x20204a);
  const light = glowing(0x6cf0ff);
  // The entries from both come after relaxed and so win for the arms and forearms.
  const rest: Pose = { ...relaxed, ...both('arm', [-12, 0, 12]), ...both('fore', [-80, -18, 0]) };
  // The profile is turned so that its axis runs front to back, and the black last band folds
  // inward as a lining. The map then stretches the height: by 1.5 at the centre line, less towards
  // the sides, and by 1.2 below the axis, so a corner at x = 0, y = 0.14 rises to 0.21 and forms a
  // peak. It must run before the move, because it tests y against the hood's own axis.
  const hood = lathe(
    [
      [0.01, -0.2],
      [0.1, -0.13],
      [0.14, -0.02],
      [0.132, 0.11],
      [0.124, 0.135],
      [0.112, 0.13],
      [0.1, 0.04],
    ],
    [robe, robe, robe, gold, gold, black],
    14,
    { crease: 50 },
  )
    .turn(90, 0, 0)
    .map((corner) => corner.setY(corner.y * (corner.y > 0 ? 1.5 - Math.abs(corner.x) * 3 : 1.2)))
    .move(0, 0.115, 0);
  const eye = plate(
    [
      [-0.022, -0.008],
      [0.012, -0.008],
      [0.024, 0.012],
      [-0.012, 0.006],
    ],
    0.012,
    light,
  );
  // The dark copy has a larger outline but is thinner, 0.7 × 0.012 = 0.0084, so it frames the
  // bright eye. Scaling happens around the origin and therefore precedes the move. The eye is used
  // twice here, which relies on scale and paint returning new solids.
  const socket = Solid.join(eye.scale(1.35, 1.7, 0.7).paint(night), eye)
    .turn(0, 18, 0)
    .move(0.036, 0.125, 0.112);
  // The cube's gold bands are 0.125 and 0.122 across, both over its 0.11, so they stand out from
  // the faces and do not coincide where they cross. It hangs on the chest bone and thus does not
  // follow the hands.
  return civilian(
    name,
    {
      build,
      height: 2,
      body: [
        ...dressed(build, { skin: night, trunk: night, hands: white, legs: night, boots: { sole: black, top: night } }),
        vest(build, 1.02, 1.44, robe, 0.016, gold),
        skirt(build, 0.98, 0.16, 0.14, robe, gold),
        capeOf(build, 0.3, 0.36, night, gold, 0.06, 0.2),
        scarf(build, night, 0.045),
        ...belt(build, { strap: night, buckle: gold }),
        ...onBoth((side) => [
          ...pauldron(build, side, robe, gold),
          sleeve(build, side, 0.94, 1.3, 0.08, 0.068, robe, gold),
        ]),
        {
          solid: Solid.join(box(0.11, 0.11, 0.11, light), box(0.125, 0.03, 0.125, gold), box(0.03, 0.122, 0.122, gold))
            .turn(35, 20, 45)
            .move(0, 1.3, 0.33),
          bones: 'chest',
        },
      ],
      head: [
        hood,
        ball(1, white, 14).scale(0.082, 0.112, 0.06).move(0, 0.105, 0.06),
        socket,
        socket.mirror(),
        box(0.018, 0.018, 0.012, gold).turn(0, 0, 45).move(0, 0.166, 0.108),
      ],
    },
    { rest },
  );
}
