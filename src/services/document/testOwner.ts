/** For tests: the owner of a document that no screen shows. */
import type { DocumentOwner } from './SlotLease';

export const testOwner = (isEditable: DocumentOwner['isEditable'] = () => true): DocumentOwner => ({
  isEditable,
  takes: () => true,
  isShowing: () => false,
  option: () => ({}),
  fetchLookups() {},
  async receive() {},
  hasUnsavedEntries: () => false,
});
