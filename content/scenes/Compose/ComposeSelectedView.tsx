/*
 * Shows the shared window for choosing pieces, without settings.
 */
import { PieceChoice } from '#content/kit/PieceChoice';

export default <PieceChoice />;
