/** Route parameters of the home, Me and web page screens, by screen name. */
export interface HomeParams {
  WebView: {
    source: { uri: string } | { html: string };
    title?: string;
    /** Leaves out the button that goes back within the page. */
    HideGoBack?: boolean;
    /** Only false lets the page share cookies and storage with other pages. */
    incognito?: boolean;
    /** "route" or "address" installs the bridge through which the page edits a column. */
    column_type?: string;
    application_column_name?: string;
    /** Handed back as the `source` of `ModifyParams`. */
    columnSource?: string;
    /** The column's current value. */
    mapData?: unknown;
    /** JSON text of the company's map settings. */
    mapConfig?: string;
  };
}
