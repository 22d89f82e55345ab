/*
 * Holds Spanish texts under the keys that the code looks up. They stand in plain quotes, so
 * "${name}" is not evaluated here but stays in the text until `fillTemplate` puts a value in its
 * place.
 */
import type { own as english } from '../en_US/own';

/**
 * The type demands every key of the English `own`, so leaving one out fails the type check.
 */
export const own: typeof english = {
  'NotBuilt.title': 'Aún no disponible',
  'NotBuilt.message': 'Esta parte de la aplicación aún no está lista.',
  'List.failed': 'No se ha podido cargar la lista',
  'Screen.failed': 'No se ha podido mostrar la página',
  'Home.incomplete': 'Error al cargar. Toca para reintentar',
  'Link.refused': 'No se puede abrir este enlace',
  'List.retry': 'Reintentar',
  'UserInterface.TallyCraftDesk': 'Ajustes de gastos',
  'UserInterface.OrderMain': 'Ajustes de pedidos',
  'VatReceiptDetail.trips.title': 'Detalles del vuelo',
  'Header.settings': 'Ajustes',
  'Header.switchCompany': 'Cambiar de empresa',
  'Header.voiceAssistant': 'Asistente de voz',
  'Assistant.open': 'Asistente de IA',
  'Placeholder.searchBy': 'Buscar por ${name}',
  'Placeholder.enterNamed': 'Escribe: ${name}',
  'RuleResult.EXPAL': 'Anticipo',
  'RuleResult.NEXPBA': 'Ajuste de presupuesto',
  'RuleResult.NEXPBT': 'Traspaso de presupuesto',
  'workflow.checked': 'Revisado',
};
