/*
 * Makes one row per mount; its id selects icon and skill, its place in mounts the sort order.
 */
import { mounts, skillOfMount } from '#content/features/mounts';

export default mounts.map(({ id, name, rare, model, adds }, index) => ({
  ride_id: id,
  ride_name: name,
  ride_rare: rare,
  rare,
  ride_icon: `uiRes/ride/img_car_${id}.png`,
  ride_mode_id: model,
  sort: index + 1,
  ride_attribute: adds,
  ride_skill_id: [skillOfMount(id)],
  ride: ['rideidle', 'riderun'] as const,
})) satisfies Tables['cfg_ride'][];
