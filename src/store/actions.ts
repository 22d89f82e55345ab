/** Every action creator. Each is declared beside its effect, in the slice that handles it. */
export * from './slices/baseData';
export * from './slices/claimHeader';
export * from './slices/claimHeaderCache';
export * from './slices/expenseReceiptConfig';
export * from './slices/globalConfig';
