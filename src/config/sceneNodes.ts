/** The node of a map's scene with the lights that only burn by night. */
export const NIGHT_LIGHTS = 'nightLights';
