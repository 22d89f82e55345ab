/** The screens' one way into the document engine and the data engine. It keeps no state of its own. */
export * from './configure';
export * from './data';
export * from './documents';
export * from './exchange';
export * from './formulas';
