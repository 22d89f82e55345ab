import { Platform } from 'react-native';
import type { ClaimHeader, ClaimStatus } from '@contract/claim';
import { claimModificationLogStringify } from '@/common/claim/upload';
import { ignoreFailure } from '@/common/promises';
import { uploadModificationLogToServer } from '../api/diagnostics';

/** Goes out beside an upload. It serves diagnosis only, so nobody waits for it or hears of its failure. */
export function sendModificationLog(claim: ClaimHeader, status: ClaimStatus): void {
  uploadModificationLogToServer(claimModificationLogStringify(claim, status, Platform.OS)).catch(ignoreFailure);
}
