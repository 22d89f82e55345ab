/** For tests: the engine's own small company, which needs no server. */
export * from '@engines/document/testing/company';
