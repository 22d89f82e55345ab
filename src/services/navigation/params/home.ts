import type { Bulletin } from '@contract/api/home';
import type { Receiver } from '../declared';
import type { ColumnAnswer, ExpenseRefresh, Refresh } from '../results';

type PageMode =
  /** The page edits this column. */
  | { application_column_name: string; Root: Receiver<ColumnAnswer> }
  | { application_column_name?: undefined; Root?: Receiver<Refresh> };

declare module '../declared' {
  interface Takes {
    MoreApplication: { company_id?: number; AgentHomeFlag?: boolean };
    CompanyBulletin: { company_bulletin?: readonly Bulletin[] };
    PrivacyPolicy: { LicenceAgreeFlag?: boolean };
    WebView: PageMode & {
      source: { uri: string } | { html: string };
      title?: string;
      /** Leaves out the button that goes back within the page. */
      HideGoBack?: boolean;
      /** Only false lets the page share cookies and storage with other pages. */
      incognito?: boolean;
      /** "route" or "address" installs the bridge through which the page edits a column. */
      column_type?: string;
      /** Handed back as the `source` of `ModifyParams`. */
      columnSource?: string;
      /** The column's current value. */
      mapData?: unknown;
      /** JSON text of the company's map settings. */
      mapConfig?: string;
    };
  }

  interface Receives {
    MoreApplication: ExpenseRefresh;
    HomeMain: ExpenseRefresh & {
      /** The user has agreed to the privacy policy, having read it in `privacy_language`. */
      fromPrivacy?: boolean;
      privacy_language?: string;
    };
  }
}
