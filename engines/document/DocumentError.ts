/** The engine refuses a document, an edit or a configuration. Failures of the data source pass through as they are. */
export class DocumentError extends Error {
  override name = 'DocumentError';
}
