/** The open document and what belongs to it. */
import type { WorkflowColumnDetail } from '@contract/api/approval';
import type { Id, Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { DisplayTexts } from '@contract/columns';
import type { HeaderType, KeyedList, LineType } from '@contract/config';
import type { DocumentConfig, DocumentMisc } from '@contract/engine';
import type { DocumentRuleResult } from '@contract/rules';
import { defineSlice } from '../defineSlice';
import type { StoredHandle, StoredLine, StoredReceipts } from '../documentSlots';
import { emptyKeyedList, mergeKeyedList } from '../keyedList';

/**
 * The slots form groups: the open document, its working copy and the document under revision. The
 * reducer doesn't tie a group together, so whoever changes one part must see that header, engine,
 * configuration and the rest still match.
 */
export interface ClaimHeaderState {
  claim_header: ClaimHeader;
  claim_header_type_config: HeaderType;
  claim_header_line_types: LineType[];
  /**
   * A live handle is held by reference. What the engine changes inside it doesn't alter the
   * reference, so selectors on this field aren't told of it.
   */
  document_engine: StoredHandle;
  document_config: DocumentConfig;
  document_misc: DocumentMisc;
  document_rule_result: DocumentRuleResult[];
  /** By path id. */
  workflow_column_detail: Record<Id, WorkflowColumnDetail[]>;
  /** The working copy, which an editor changes until it is saved or dropped. */
  currentClaimHeaderData: ClaimHeader;
  currentDocumentEngine: StoredHandle;
  currentDocumentConfig: DocumentConfig;
  currentDocumentMisc: DocumentMisc;
  /** The document under revision. */
  versionClaimHeaderData: ClaimHeader;
  /**
   * A revision has slots for header and configuration only, with none for an engine or misc data.
   */
  versionDocumentConfig: DocumentConfig;
  /** The line being edited. */
  currentClaimLineIndexData: StoredLine;
  currentExpenseReceiptData: StoredReceipts;
  /** The document types whose full configuration has been loaded. */
  global_exp_header_type: KeyedList<HeaderType>;
  global_display_info: DisplayTexts;
  transaction_session: string;
}

/**
 * The state type is given outright, because inference from these empty objects would lose the
 * fields' real types.
 */
const { on, sets, reducer } = defineSlice<ClaimHeaderState>({
  claim_header: {},
  claim_header_type_config: {},
  claim_header_line_types: [],
  document_engine: {},
  document_config: {},
  document_misc: {},
  document_rule_result: [],
  workflow_column_detail: {},
  currentClaimHeaderData: {},
  currentDocumentEngine: {},
  currentDocumentConfig: {},
  currentDocumentMisc: {},
  versionClaimHeaderData: {},
  versionDocumentConfig: {},
  currentClaimLineIndexData: {},
  currentExpenseReceiptData: {},
  global_exp_header_type: emptyKeyedList(),
  global_display_info: {},
  transaction_session: '',
});

export const claimHeaderReducer = reducer;

/**
 * Changes the header alone; engine, configuration and misc data keep what they held. Where several
 * must change together, separate dispatches let subscribers see a mixture in between, which
 * `swapOpenDocumentAction` avoids.
 */
export const updateClaimHeaderDataAction = sets('CLAIM_HEADER_DETAIL_DATA', 'claim_header');
export const importClaimHeaderTypeConfigAction = sets('CLAIM_HEADER_TYPE_CONFIG', 'claim_header_type_config');
export const importClaimHeaderLineTypesAction = sets('CLAIM_HEADER_LINE_TYPES', 'claim_header_line_types');
export const updateDocumentEngineAction = sets('UPDATE_DOCUMENT_ENGINE', 'document_engine');
export const updateDocumentConfigAction = sets('UPDATE_DOCUMENT_CONFIG', 'document_config');
export const updateDocumentMiscAction = sets('UPDATE_DOCUMENT_MISC', 'document_misc');
export const updateDocumentRuleResultAction = sets('UPDATE_CLAIM_RULE_RESULT', 'document_rule_result');
/**
 * Leaves the open document's slot alone. Since data isn't copied on its way in, giving both slots
 * the same object would make a change in place show in both.
 */
export const updateCurrentClaimHeaderDataAction = sets('UPDATE_CURRENT_CLAIM_HEADER_DATA', 'currentClaimHeaderData');
export const updateCurrentDocumentEngineAction = sets('UPDATE_CURRENT_DOCUMENT_ENGINE', 'currentDocumentEngine');
export const updateCurrentDocumentConfigAction = sets('UPDATE_CURRENT_DOCUMENT_CONFIG', 'currentDocumentConfig');
export const updateCurrentDocumentMiscAction = sets('UPDATE_CURRENT_DOCUMENT_MISC', 'currentDocumentMisc');
export const updateVersionClaimHeaderAction = sets('UPDATE_VERSION_CLAIM_HEADER', 'versionClaimHeaderData');
export const updateVersionDocumentConfigAction = sets('UPDATE_VERSION_DOCUMENT_CONFIG', 'versionDocumentConfig');
/**
 * The line is replaced as a whole: one dispatched without `path` or `index` loses the place held
 * before.
 */
export const updateDocumentLineDataAction = sets('UPDATE_CURRENT_LINE_DATA', 'currentClaimLineIndexData');
export const updateCurrentExpenseReceiptDataAction = sets(
  'UPDATE_CURRENT_EXPENSE_RECEIPT_DATA',
  'currentExpenseReceiptData',
);
export const updateTransactionSessionAction = sets('UPDATE_TRANSACTION_SESSION', 'transaction_session');

/** Puts another document into the slots in one step, so that nobody sees half of each. */
export const swapOpenDocumentAction = on<Partial<ClaimHeaderState>>('SWAP_OPEN_DOCUMENT', (slots) => slots);

export const updateWorkflowColumnDetailAction = on<Maybe<{ path_id: Maybe<Id>; data?: Maybe<WorkflowColumnDetail[]> }>>(
  'UPDATE_WORKFLOW_COLUMN_DETAIL',
  (detail, state) => {
    // An id of 0 is refused along with a missing one.
    if (!detail?.path_id) return undefined;
    // A path that came without columns is stored as an empty list. For path 7 this gives `{7:
    // []}`, which tells a path that was answered from one never asked about. Other paths keep
    // their details.
    return { workflow_column_detail: { ...state.workflow_column_detail, [detail.path_id]: detail.data ?? [] } };
  },
);

/**
 * Fills the table in which `loadFullTypes` looks for types it need not fetch and `takesPurchases`
 * finds the invoice source.
 */
export const updateGlobalExpHeaderTypeAction = on<Maybe<HeaderType>>('GLOBAL_EXP_HEADER_TYPE', (type, state) => {
  // Keeps a type without an id, or with id 0, out of the table. `takesPurchases` looks up 0 when
  // it has no id, so a type filed there would answer for documents of unknown type.
  if (!type?.type_id) return undefined;
  // A type loaded again replaces its record but keeps its place in the list.
  return { global_exp_header_type: mergeKeyedList(state.global_exp_header_type, [type], ({ type_id }) => type_id) };
});

/**
 * Texts gather key by key, a newer one replacing an older one of the same key. Missing data leaves
 * them alone, whereas a `sets` action would clear them.
 */
export const updateGlobalDisplayInfoAction = on<Maybe<DisplayTexts>>('GLOBAL_DISPLAY_INFO', (texts, state) =>
  texts ? { global_display_info: { ...state.global_display_info, ...texts } } : undefined,
);
