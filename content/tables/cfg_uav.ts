/*
 * Turns the drones into table rows.
 */
import { drones, partLuck } from '#content/features/drones';

/**
 * Activation takes one piece of the drone's own core. The picture is found by the drone's id, so a
 * new drone needs an image with that number.
 */
export default drones.map(({ id, name, rare, detail, skill, core }) => ({
  id,
  name,
  rare,
  detail,
  skill,
  activate: [[core, 1]],
  ores: partLuck,
  icon: `uiRes/assassin/drone_${id}.png`,
})) satisfies Tables['cfg_uav'][];
