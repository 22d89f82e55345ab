/** Who looks at the line, and why. */
import type { LineView } from '../screen/types';

/** A line of a related or linked document is read-only throughout, whatever else its opener says. */
export function isViewOnly({ params }: LineView): boolean {
  return Boolean(params.ViewOnlyFlag || params.CacheDataFlag || params.RelatedViewOnly);
}
