/*
 * Checks who is offered documents to link and who may then link them. Both tests start from
 * approved requests and feed what `offeredDocuments` returns into `requireLinkable`, so that the
 * offer and the later check are held to the same rules.
 */
import { expect, it } from 'vitest';
import { BOOK, TYPE } from '../company/documentTypes';
import { stateIn } from '../situations';
import { as, line, submitted } from '../situations/stage';
import { documentInBook, offeredDocuments } from './linkOffers';
import { requireLinkable } from './links';

const query = { current_header_type_id: TYPE.advanceRequest };

it('keeps documents and book entries from those who neither own them nor were given them', () => {
  const state = stateIn('approvedRequests');
  const [alice, ivy] = [as(state, 'alice'), as(state, 'ivy')];
  const [request] = offeredDocuments(alice, query);
  const contract = [...state.documents.values()].find(({ header_type_id }) => header_type_id === TYPE.contract);
  const content = { header_type_id: TYPE.travelClaim, link_header_id: request?.header_id };
  expect(offeredDocuments(ivy, { ...query, shared_flag: 'Y' })).toEqual([]);
  expect(() => requireLinkable(alice, content, false)).not.toThrow();
  expect(() => requireLinkable(ivy, content, false)).toThrow();
  expect(documentInBook(alice, BOOK.contracts, contract?.header_id)).toBe(contract);
  expect(() => documentInBook(ivy, BOOK.contracts, contract?.header_id)).toThrow();
});

it('lets one advance follow a request', () => {
  const alice = as(stateIn('approvedRequests'), 'alice');
  const content = { header_type_id: TYPE.advanceRequest, link_header_id: offeredDocuments(alice, query)[0]?.header_id };
  const first = submitted(alice, 'Cash', [line('advance', 100)], content);
  // With its own id passed, the first advance doesn't count against the limit. Without an id, the
  // same content stands for a second advance, and the request takes no more.
  expect(() => requireLinkable(alice, content, true, first.header_id)).not.toThrow();
  expect(() => requireLinkable(alice, content, true)).toThrow(/cannot be linked/);
});
