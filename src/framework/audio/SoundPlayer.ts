import { type Channel, services } from '#engine';
import { AudioType } from './AudioType';

/** The hero that makes a sound. `clasId` is a row of cfg_hero. */
interface Hero {
  readonly clasId: number | string;
}

/** Plays the sounds that the tables name: by id, by a hero's animation, by map. */
export class SoundPlayer {
  private static instance: SoundPlayer | undefined;

  static ins(): SoundPlayer {
    SoundPlayer.instance ??= new SoundPlayer();
    return SoundPlayer.instance;
  }

  playEffect(id: number | string, loop = false, onComplete?: () => void): void {
    if (!m.audioMgr.effectOn) return;
    const row = m.st.table.cfg_sound.row(id);
    if (!row?.music_name || (row.type !== AudioType.EFFECT && row.type !== AudioType.SKILL)) return;
    m.audioMgr.clearSameLoopChannel(row.music_name);
    m.audioMgr.effect.play(row.music_name, loop, onComplete);
  }

  /**
   * Stops the sound of a hero's previous animation and plays that of the new one, unless a window covers the scene: the
   * idle fight goes on behind it.
   */
  playSkillSound({ clasId }: Hero, animation: string, previous = animation, loop = false): void {
    const { cfg_hero, cfg_mode } = m.st.table;
    const model = cfg_mode.row(cfg_hero.row(clasId)?.model_id);
    if (!model?.url || !model.sound) return;
    const sounds = readSounds(model.sound);
    const lastName = this.getPlaySkillName(sounds.get(previous));
    if (lastName) {
      m.audioMgr.clearSameLoopChannel(lastName);
      if (previous !== animation) services.sound.stopSound(m.audioMgr.format(lastName));
    }
    const id = sounds.get(animation);
    if (!id || m.yd3Mgr?.getD3Scene()?.view.isCovered) return;
    this.playEffect(id, loop);
    ELog.i(`${model.url} ${animation}技能播放了：${id}`);
  }

  /** Returns the name of a sound, or "" if the id is unknown. */
  getPlaySkillName(id: number | string | undefined): string {
    return m.st.table.cfg_sound.row(id)?.music_name ?? '';
  }

  getCurEffectChannel(): Channel | null {
    return m.audioMgr.getCurEffectChannel();
  }

  /** Plays the music of the current map. */
  updateBGM(): void {
    const mapId = m.ecsCtrl?.curMapId;
    for (const { type, sence_id, music_name } of m.st.table.cfg_sound.rows.values()) {
      if (type === AudioType.BG && sence_id === mapId && music_name) m.audioMgr.playBg(music_name);
    }
  }

  playBg = (name: string): void => m.audioMgr.playBg(name);
  stopBg = (): void => m.audioMgr.stopBg();
  setEffectOn = (isOn: boolean): void => m.audioMgr.setEffectOn(isOn);
  setBgOn = (isOn: boolean): void => m.audioMgr.setBgOn(isOn);
  setBgVolume = (volume: number): void => m.audioMgr.setBgVolume(volume);
  getBgVolume = (): number => m.audioMgr.getBgVolume();
  setEffectVolume = (volume: number): void => m.audioMgr.setEffectVolume(volume);
  getEffectVolume = (): number => m.audioMgr.getEffectVolume();
  setSoundState = (isOn: boolean): void => m.audioMgr.setSoundState(isOn);
  handleSound = (isOn: boolean): void => m.audioMgr.handleSound(isOn);
  setSound = (state: string): void => m.audioMgr.setSound(state);
}

/** Parses "run,301;attack,302" into a map from animation to sound id. */
function readSounds(text: string): Map<string, string> {
  const pairs = text.split(';').map((pair) => pair.split(','));
  return new Map(pairs.flatMap(([animation, id]) => (animation && id ? [[animation, id] as const] : [])));
}
