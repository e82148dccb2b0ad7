/*
 * Runs AudioMgr and SoundPlayer against a sound service that records file names and plays nothing.
 * Before each test the service, the stored values and the manager are replaced, so switches and
 * volumes start from their defaults. Stage events take the part of taps and of the page being
 * hidden, and fake timers set the gaps between effects. Expectations then compare the recorded
 * files with the paths that the manager should have built.
 */
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { type Channel, NodeEvent, type Sound, services, stage } from '#engine';
import { dataFileOf } from '#src/config/fixture';
import { Store } from '#src/config/Store';
import { readTables } from '#src/config/tableSet';
import { setManagers } from '../testManagers';
import { restoreAll } from '../testRestore';
import { AudioMgr } from './AudioMgr';
import { SoundPlayer } from './SoundPlayer';

/**
 * Same form as AudioMgr.formatBg, so the expectations need a test environment that counts as a
 * desktop browser.
 */
const path = (name: string) => `res/audio/Pc/${name}.mp3`;
/**
 * Kept so that afterAll can put the original service back.
 */
const quiet = services.sound;

/** Records which sounds are played. */
class TestSound implements Sound {
  muted = false;
  musicVolume = 1;
  effectVolume = 1;
  isPaused = false;
  music = '';
  /**
   * Files started and not stopped since, in order. Nothing ends by itself here, so a one-shot
   * effect stays listed.
   */
  readonly effects: string[] = [];

  playMusic(file: string): Channel {
    this.music = file;
    return this.channel(() => {
      this.music = '';
    });
  }
  playSound(file: string): Channel {
    this.effects.push(file);
    return this.channel(() => this.stopSound(file));
  }
  stopSound(file: string): void {
    if (this.effects.includes(file)) this.effects.splice(this.effects.indexOf(file), 1);
  }
  stopAll(): void {
    this.effects.length = 0;
  }
  stopMusic(): void {
    this.music = '';
  }
  pause(): void {
    this.isPaused = true;
  }
  resume(): void {
    this.isPaused = false;
  }
  preload(): void {}

  /**
   * Each channel reports its own stop, which is how stopping a channel shows up in `music` or
   * `effects`.
   */
  private channel(onStop: () => void): Channel {
    const channel = { volume: 1, stopped: false, stop: () => {} };
    channel.stop = () => {
      // A second stop() must not run onStop again: for music it would blank the name that a later
      // playMusic has set.
      if (!channel.stopped) onStop();
      channel.stopped = true;
    };
    return channel;
  }
}

let sound: TestSound;
let stored: Record<string, string>;

beforeEach(() => {
  vi.useFakeTimers();
  sound = new TestSound();
  // Must come before `new AudioMgr()`, whose constructor mutes the current service and whose
  // players set their volumes on it.
  services.sound = sound;
  stored = {};
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored[key] ?? null,
    setItem: (key: string, value: string) => Object.assign(stored, { [key]: value }),
  });
  m.audioMgr = new AudioMgr();
  m.st = new Store();
});

afterAll(() => {
  services.sound = quiet;
  restoreAll();
});

test('a hidden page is silent', () => {
  m.audioMgr.init();
  const states = [false, true].map((isVisible) => {
    stage.event(NodeEvent.VISIBILITY, isVisible);
    return sound.isPaused;
  });
  expect(states).toEqual([true, false]);
});

test('sound is muted until the first click, which starts the music', () => {
  m.audioMgr.init();
  expect([sound.muted, sound.music]).toEqual([true, '']);
  stage.event(NodeEvent.CLICK);
  expect([sound.muted, sound.music]).toEqual([false, path('music_loading')]);
});

test('music whose download has failed is requested again at the next tap', () => {
  m.audioMgr.init();
  stage.event(NodeEvent.CLICK);
  // Stopping the channel directly leaves it in the music player with `stopped` set, the state that
  // retryMusic looks for. AudioMgr.stopBg would drop the channel, and the next tap would do
  // nothing.
  m.audioMgr.getCurBGMChannel()?.stop();
  expect(sound.music).toBe('');
  stage.event(NodeEvent.CLICK);
  expect(sound.music).toBe(path('music_loading'));
  // Switching off clears the channel, so the tap below finds nothing to retry.
  m.audioMgr.setSoundState(false);
  stage.event(NodeEvent.CLICK);
  expect(sound.music).toBe('');
});

test('the login page is silent for a player who has switched sound off', () => {
  m.audioMgr.setSoundState(false);
  // A second manager stands for the next visit: it starts with sound on and learns of the "0" in
  // storage through init(). The click then unmutes the service, but playBGM returns null because
  // music is off.
  m.audioMgr = new AudioMgr();
  m.audioMgr.init();
  stage.event(NodeEvent.CLICK);
  expect([m.audioMgr.getSoundState(), sound.music]).toEqual([false, '']);
});

test('a tap does not swallow the sound of the window that it opens', () => {
  // No time passes between the three calls. The click does not block the bag sound, whereas the
  // bag sound blocks the one after it.
  for (const name of ['effect_ui_click', 'effect_ui_bag', 'effect_ui_open']) m.audioMgr.playSound(name);
  expect(sound.effects).toEqual([path('effect_ui_click'), path('effect_ui_bag')]);
});

test('of several sound effects at nearly the same time only the first is played', () => {
  const first = m.audioMgr.playSound('a');
  vi.advanceTimersByTime(50);
  // The dropped call, 50 ms after "a", gets the channel of the sound that is already playing. "c"
  // follows 150 ms after "a" and is played.
  expect(m.audioMgr.playSound('b')).toBe(first);
  vi.advanceTimersByTime(100);
  m.audioMgr.playSound('c');
  expect(sound.effects).toEqual([path('a'), path('c')]);
});

test('a loop that starts again replaces itself, and can be stopped by name', () => {
  m.audioMgr.playSound('run', true);
  // Moves past the interval in which a further effect would be dropped, so that the second start
  // takes effect.
  vi.advanceTimersByTime(200);
  m.audioMgr.playSound('run', true);
  expect(sound.effects).toEqual([path('run')]);
  m.audioMgr.clearSameLoopChannel('run');
  expect(sound.effects).toEqual([]);
});

test('the music that was requested last is played', () => {
  m.audioMgr.playBg('city');
  m.audioMgr.playBg('battle');
  expect(sound.music).toBe(path('battle'));
  m.audioMgr.getCurBGMChannel()?.stop();
  // The name is unchanged, but the channel has stopped, so playBg goes on and forces a restart.
  m.audioMgr.playBg('battle');
  expect(sound.music).toBe(path('battle'));
});

test('music that is requested while sound is off starts when it is switched on', () => {
  m.audioMgr.setSoundState(false);
  // While sound is off, playBg just notes the name; setSoundState(true) later plays it through
  // setBgOn.
  m.audioMgr.playBg('city');
  m.audioMgr.playSound('a');
  expect([sound.music, sound.effects, m.audioMgr.getCurBGMName()]).toEqual(['', [], 'city']);
  m.audioMgr.setSoundState(true);
  expect(sound.music).toBe(path('city'));
});

test.each([
  ['abc', 0.5, '50'],
  ['-3', 0.5, '50'],
  ['0', 0, '0'],
  ['250', 1, '250'],
  [undefined, 0.5, undefined],
])('a stored volume of %s gives %s', (text, volume, kept) => {
  if (text) stored.BgVol = text;
  m.audioMgr.checkAudioCache();
  expect([m.audioMgr.getBgVolume(), sound.musicVolume, stored.BgVol]).toEqual([volume, volume, kept]);
  // The switch is written even when it has not changed.
  expect(stored.AudioOneKey).toBe('1');
});

test("the tables name the sounds of a hero's animations, which a window silences, and of maps", () => {
  const file = dataFileOf({
    cfg_hero: [
      { id: 1, model_id: 10 },
      { id: 2, model_id: 11 },
    ],
    cfg_mode: [
      { id: 10, url: 'hero', sound: 'run,301;attack,302;idle' },
      { id: 11, url: 'mute' },
    ],
    cfg_sound: [
      { id: 301, type: 3, music_name: 'steps' },
      { id: 302, type: 2, music_name: 'blow' },
      { id: 303, type: 1, music_name: 'city', sence_id: 5 },
    ],
  });
  // Shared with the fake scene, so changing `isCovered` later covers the scene.
  const view = { isCovered: false };
  setManagers({ st: { table: readTables(file) }, ecsCtrl: { curMapId: 5 }, yd3Mgr: { getD3Scene: () => ({ view }) } });
  const player = SoundPlayer.ins();
  player.playSkillSound({ clasId: 1 }, 'run', 'idle', true);
  vi.advanceTimersByTime(200);
  // The change from "run" stops "steps" and starts "blow". The next two calls add nothing: hero
  // 2's model has no sounds, and row 303 is music, which playEffect refuses.
  player.playSkillSound({ clasId: 1 }, 'attack', 'run');
  player.playSkillSound({ clasId: 2 }, 'attack');
  player.playEffect(303);
  expect(sound.effects).toEqual([path('blow')]);
  view.isCovered = true;
  vi.advanceTimersByTime(200);
  // The previous animation defaults to the same "attack", so "blow" is not stopped; the covered
  // scene keeps a second one from starting.
  player.playSkillSound({ clasId: 1 }, 'attack');
  expect(sound.effects).toEqual([path('blow')]);
  player.updateBGM();
  expect(sound.music).toBe(path('city'));
});
