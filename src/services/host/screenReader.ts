import { AccessibilityInfo } from 'react-native';
import { Listeners } from '@/common/Listeners';
import { ignoreFailure } from '@/common/promises';

const changes = new Listeners();
let on = false;

function take(enabled: boolean) {
  on = enabled;
  changes.notify();
}

// Asked when the bundle loads, so that the answer is there before the first screen is.
AccessibilityInfo.isScreenReaderEnabled().then(take, ignoreFailure);
AccessibilityInfo.addEventListener('screenReaderChanged', take);

export const screenReader = { isOn: () => on, subscribe: changes.subscribe };
