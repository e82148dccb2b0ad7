/*
 * Builds a four-rotor drone as one skinned mesh with its own small rig and a set of clips, and
 * packs them under the given name. Solids are placed in model space at the same points as the
 * bones they follow, so that rotors and eye turn about their own centres. The clip poses move only
 * the hips and the eye, while the mover's always function supplies the rotor spin. Each clip plan
 * passes through makeClip with that mover before packing.
 */
import { between, makeClip, type Pose, wave } from '#content/models/kit/clips';
import { packModel } from '#content/models/kit/model';
import { glowing, paint } from '#content/models/kit/Paints';
import { Rig } from '#content/models/kit/Rig';
import { ball, lathe, type Point, plate, Solid, tube } from '#content/models/kit/Solid';
import { type Part, skinned } from '#content/models/kit/skinned';

/** The drone that hovers over its owner's shoulder. */
export function drone(name: string): string {
  const white = paint(0xeceae2, { metal: 0.2, rough: 0.35 });
  const dark = paint(0x39424e, { metal: 0.5, rough: 0.4 });
  const orange = paint(0xf08a2c);
  const glow = glowing(0x66ecff);
  const arms = [45, 135, 225, 315];
  // Turns an angle into a point on a circle of radius 0.42, with 0 degrees at the front (positive
  // z). For 45 degrees both x and z are about 0.297.
  const at = (turn: number, y: number): Point => [
    Math.sin((turn * Math.PI) / 180) * 0.42,
    y,
    Math.cos((turn * Math.PI) / 180) * 0.42,
  ];
  // Joint positions are in model space, not relative to the parent: the eye hangs from hips at
  // height 1, yet is given as 0.92. Rotor bones are named by their index in arms, and the parts
  // and the spin below build the same names.
  const rig = new Rig([
    ['root', null, [0, 0, 0]],
    ['hips', 'root', [0, 1, 0]],
    ['eye', 'hips', [0, 0.92, 0.14]],
    ...arms.map((turn, index) => [`rotor${index}`, 'hips', at(turn, 1.07)] as const),
  ]);
  // The outline is drawn upright, and the quarter turn about x lays it flat, so that its length of
  // 0.2 points along z.
  const blade = plate(
    [
      [-0.02, 0],
      [0.02, 0],
      [0.034, 0.17],
      [0, 0.2],
      [-0.02, 0.17],
    ],
    0.006,
    dark,
  ).turn(90, 0, 0);
  // The glowing band gets the same scale and move as the hull, or it would leave the surface.
  // Before scaling it starts at radius 0.188, where the hull has about 0.183, so it stands out
  // just enough to be seen.
  const parts: Part[] = [
    {
      solid: Solid.join(
        lathe(
          [
            [0.04, -0.09],
            [0.14, -0.06],
            [0.19, 0.01],
            [0.15, 0.07],
            [0.05, 0.1],
          ],
          [dark, white, white, orange],
          12,
          { crease: 40 },
        )
          .scale(1.35, 1.2, 1.7)
          .move(0, 1, 0),
        lathe(
          [
            [0.188, 0],
            [0.194, 0.012],
          ],
          glow,
          12,
          { caps: 'none' },
        )
          .scale(1.35, 1.2, 1.7)
          .move(0, 1, 0),
      ),
      bones: 'hips',
    },
    ...arms.flatMap((turn, index): Part[] => {
      const [x, y, z] = at(turn, 1.02);
      // Step 14 lands on step 0 again, which closes the ring without caps. Its inner edge is at
      // 0.23 - 0.013 = 0.217, clear of the blade tips at 0.2. Indexes 0 and 3, the two front arms,
      // are orange.
      const ring = tube(
        Array.from(
          { length: 15 },
          (_, step) =>
            [
              x + Math.sin((step / 14) * Math.PI * 2) * 0.23,
              y + 0.03,
              z + Math.cos((step / 14) * Math.PI * 2) * 0.23,
            ] as const,
        ),
        [0.013],
        index < 1 || index > 2 ? orange : dark,
        { sides: 5, up: [0, 1, 0], caps: 'none' },
      );
      // Boom, motor and ring follow hips and stay still, while the three blades go to the rotor
      // bone. Their centre at height 1.07 has to match that bone, or they would circle round it
      // when it spins.
      return [
        {
          solid: Solid.join(
            tube(
              [
                [x * 0.3, 1, z * 0.3],
                [x, y, z],
              ],
              [0.034, 0.026],
              dark,
              { sides: 6 },
            ),
            lathe(
              [
                [0.034, 0.98],
                [0.034, 1.05],
                [0.02, 1.06],
              ],
              white,
              7,
            ).move(x, 0, z),
            ring,
          ),
          bones: 'hips',
        },
        {
          solid: Solid.join(blade, blade.turn(0, 120, 0), blade.turn(0, 240, 0)).move(x, 1.07, z),
          bones: `rotor${index}`,
        },
      ];
    }),
    {
      solid: Solid.join(
        ball(0.07, dark, 9),
        lathe(
          [
            [0.034, 0.055],
            [0.036, 0.075],
            [0.003, 0.08],
          ],
          [dark, glow],
          9,
        ).turn(90, 0, 0),
      ).move(0, 0.92, 0.14),
      bones: 'eye',
    },
  ];
  const mover = {
    rig,
    legs: [],
    // Two whole turns per clip bring the blades back to where they began, so loops close without a
    // jump. Odd and even rotors turn opposite ways.
    always: (share: number): Pose =>
      Object.fromEntries(arms.map((_, index) => [`rotor${index}`, [0, share * 360 * (index % 2 ? 2 : -2), 0]])),
  };
  // The lean is a fixed pitch under the sway, so run, with 20, flies nose down, and idle, with 0,
  // stays level.
  const hover =
    (lean: number) =>
    (share: number): Pose => ({
      hipsAt: [0.02 * wave(share), 0.04 * wave(share, 0.2), 0],
      hips: [lean + 2 * wave(share, 0.4), 0, 3 * wave(share, 0.1)],
      eye: [0, 16 * wave(share), 0],
    });
  const still: Pose = { hipsAt: [0, 0, 0], hips: [0, 0, 0] };
  // The drone tips its nose up and jerks back, furthest at 0.42 of the clip. That is about 0.25 s
  // into attack and 0.42 s into skill, which share this pose.
  const sting = between([
    [0, still],
    [0.3, { hipsAt: [0, 0.05, -0.06], hips: [-8, 0, 0] }],
    [0.42, { hipsAt: [0, 0, -0.2], hips: [-20, 0, 0] }],
    [1, still],
  ]);
  // One shape serves both ways: 0.15 rises with a pitch of -9 degrees, and -0.15 sinks with a
  // pitch of 9.
  const dip = (height: number) =>
    between([
      [0, still],
      [0.4, { hipsAt: [0, height, 0], hips: [-60 * height, 0, 0] }],
      [1, still],
    ]);
  // The last key is not still, so the clip ends with the drone lying low: the hips come down from
  // 1 to 0.28, rolled by 80 degrees.
  const fall = between([
    [0, still],
    [0.25, { hipsAt: [0, 0.12, 0], hips: [10, 40, 30] }],
    [0.8, { hipsAt: [0, -0.68, 0.1], hips: [30, 190, 65] }],
    [1, { hipsAt: [0, -0.72, 0.1], hips: [24, 200, 80] }],
  ]);
  const reel = (share: number): Pose => ({
    hipsAt: [0.06 * wave(share), -0.12 + 0.04 * wave(share, 0.25), 0],
    hips: [12 * wave(share, 0.25), 0, 16 * wave(share)],
  });
  const clips = [
    { name: 'idle', duration: 1.6, looping: true, rate: 16, pose: hover(0) },
    { name: 'freeidle', duration: 1.6, looping: true, rate: 16, pose: hover(0) },
    { name: 'run', duration: 0.8, looping: true, rate: 30, pose: hover(20) },
    { name: 'sprint', duration: 0.6, looping: true, rate: 30, pose: hover(30) },
    { name: 'attack', duration: 0.6, rate: 30, pose: sting },
    { name: 'skill', duration: 1, rate: 24, pose: sting },
    { name: 'jump', duration: 0.5, rate: 24, pose: dip(0.15) },
    { name: 'down', duration: 0.5, rate: 24, pose: dip(-0.15) },
    { name: 'stun', duration: 1.2, looping: true, rate: 16, pose: reel },
    { name: 'dead', duration: 0.9, rate: 24, pose: fall },
  ].map((plan) => makeClip(mover, plan));
  return packModel({ name, mover, height: 1.3, meshes: [skinned('body', parts, { height: 0.8 })], clips });
}
