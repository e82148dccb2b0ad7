import { classes } from '#engine';
import { runtimeClasses } from '#src/ui/scenes/runtimeClasses';

/** Makes the classes known that scene files name. The game program does so before its first manager starts. */
export const SceneRuntimeConfig = {
  init(): void {
    for (const [key, type] of runtimeClasses) classes.register(key, type);
  },
};

SceneRuntimeConfig.init();
