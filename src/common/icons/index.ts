// Names only, so that pure code can speak of icons without loading their drawings (./registry).
export type { IconName } from './registry';
