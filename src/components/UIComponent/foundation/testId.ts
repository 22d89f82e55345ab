import { useSyncExternalStore } from 'react';
import { Platform } from 'react-native';
import { screenReader } from '@/services/host/screenReader';

/**
 * A test identifier in the form that the platform's test tools read. Those of Android read the label, so there it
 * takes the label's place, unless a screen reader would say it aloud. Spread it after the view's own label.
 */
export function testId(id: string | undefined): { testID?: string; accessibilityLabel?: string } {
  if (!id) return {};
  return Platform.OS === 'android' && !screenReader.isOn() ? { accessibilityLabel: id } : { testID: id };
}

/** For a control, which must get its name the moment that a screen reader is switched on. */
export function useTestId(id: string | undefined): ReturnType<typeof testId> {
  useSyncExternalStore(screenReader.subscribe, screenReader.isOn);
  return testId(id);
}
