export * from './BitmapFont';
export * from './color';
export * from './layoutText';
export * from './measure';
export * from './parseMarkup';
export * from './TextStyle';
