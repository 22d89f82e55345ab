/** For tests: the owner of a document that no screen shows. */
import type { DocumentOwner } from './SlotLease';

export const testOwner = (isEditable: DocumentOwner['isEditable'] = () => true): DocumentOwner => ({
  isEditable,
  offers: () => true,
  isShowing: () => false,
  option: () => ({}),
  fetchLookups() {},
  fetchAttachments() {},
  async receive() {},
  hasUnsavedEntries: () => false,
});
